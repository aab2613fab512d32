// A bar that fills in several laps, each with its own picture, over the full lap before. 0 to 1 spans all of them.
#pragma once

#include <string>
#include <vector>

#include "engine/widgets/ProgressBar.h"

class MultyLineProgressBar : public ProgressBar {
 public:
  // Of all laps. The base's value, which `changed` reports, is that of the current one.
  float Value();
  void SetValue(float share) { Set(share); }
  void Set(float share, bool notify = true);

  int CalcIndex() const;    // The current lap,
  float CalcValue() const;  // and how full it is.

  // The laps' pictures. Without any, the foreground's is the only lap.
  void Add(std::string spriteName) { m_progressSprites.push_back(std::move(spriteName)); }
  void Clear() { m_progressSprites.clear(); }
  std::string Get(int index) const;  // Empty where there is none.

  void OnCreate() override;
  void Fill(Layout& layout) override;

  std::string defaultBackGround;  // Behind the first lap.

 private:
  void Init();
  void UdateSprite();
  int LapCount() const { return static_cast<int>(m_progressSprites.size()); }

  std::vector<std::string> m_progressSprites;  // One for each lap.
  Ref<Sprite> background;                      // Optional.
  float lapsDone = 0;
  bool isInit = false;
};
