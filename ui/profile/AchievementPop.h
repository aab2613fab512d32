// The achievements, in four lists. Each level that is reached pays when it is claimed.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class AchievementPopUIBasic;
class CustomToggleTap;

class AchievementPop : public Screen {
 public:
  // In the order of the tabs.
  ENUM_IN_CLASS(E_LEFT_TAP, int32_t, CRESTMARK, CHALLENGE, PLAYERGET, TEAMMANAGE, MAX)

  void SetTap(E_LEFT_TAP tap);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void LeftTapClk(int idx);
  void NewUpdate();

  Ref<CustomToggleTap> leftTap;
  std::vector<Ref<AchievementPopUIBasic>> UILists;
};
