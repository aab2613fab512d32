// The batters' tab of the team's page: the nine of the line-up in batting order.
#pragma once

#include <array>

#include "ui/team/LineUpManageUI.h"

class PlayerLineUpCard;

class BatterManageUI : public LineUpManageUI {
 private:
  void Fill(Layout& layout) override;

  void UpdateUI(bool effectSet) override;
  void HitterClk(int slot);
  void OnClickChange();
  void OnclickAuto();

  std::array<Ref<PlayerLineUpCard>, 9> batterLineUpCards;
  std::array<Ref<SceneObject>, 9> captainIcons;
};
