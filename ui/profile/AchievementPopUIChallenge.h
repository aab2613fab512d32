// The achievements of the challenges, with a tab for each of them.
#pragma once

#include "ui/profile/AchievementPopUIBasic.h"

class CustomToggleTap;

class AchievementPopUIChallenge : public AchievementPopUIBasic {
 public:
  ENUM_IN_CLASS(E_CATEGORY, int32_t, SITUATION, WORLDLEAGUE, POM, MAX)

  void Init(int category) override;
  void NewUpdate() override;

 private:
  void Fill(Layout& layout) override;

  void TopTapClk(int idx);

  Ref<CustomToggleTap> topTap;
  std::vector<Ref<SceneObject>> newObj_Arr;  // By tab.
};
