// The runs of each inning, on the lesson's boards. It fills itself whenever it is shown.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class ScoreboardUI : public Screen {
 public:
  static constexpr int ShownInnings = 9;

  void Setting();

 private:
  using Line = std::array<Ref<Label>, ShownInnings + 1>;  // The last is the total.

  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }
  void SetInnings();

  Line m_AwayScore, m_HomeScore;
  std::array<Ref<Label>, 2> teamName;
  std::array<Ref<SceneObject>, 2> me;

  // A board may do without these.
  std::array<Ref<SceneObject>, 2> attackOn;
  std::vector<Ref<SceneObject>> outCount;
  Ref<Label> outCountLabel;
};
