// The pitchers' tab of the team's page: the rotation, with whose turn it is, and the bullpen.
#pragma once

#include <array>

#include "ui/team/LineUpManageUI.h"

class PitcherLineUpCard;

class PitcherManageUI : public LineUpManageUI {
 private:
  void Fill(Layout& layout) override;

  void UpdateUI(bool effectSet) override;
  void PitcherClk(int place);
  void ChangeClk();
  void OnclickAuto();

  // The starters, then the relievers.
  std::array<Ref<PitcherLineUpCard>, 6> pitcherCards;
  std::array<Ref<SceneObject>, 6> captainIcons;
};
