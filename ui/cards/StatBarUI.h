// One stat as a number and a bar, which is the hotter in colour the higher the stat. Its style is StatBar.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class Label;
class Sprite;

class StatBarUI : public Screen {
 public:
  void SetValue(int value, int max);
  void SetStatName(std::string name);
  // Absent if the layout has none.
  Ref<Label> GetStatLabel() const { return lb_StatValue; }

 private:
  void Fill(Layout& layout) override;

  Ref<Sprite> sp_Gauge;
  Ref<Sprite> sp_GaugeMask;  // Covers the gauge from its far end.
  Ref<Label> lb_StatValue, lb_StatName;
};
