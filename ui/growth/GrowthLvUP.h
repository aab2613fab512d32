// The hub's page for a card that can take another level, or has taken its last.
#pragma once

#include <array>

#include "ui/growth/CardStats.h"
#include "ui/growth/GrowthPage.h"

class CurrencyUI;
class GrowthGains;

namespace ZezGame {
struct PlayerLevelUpRes;
}

class GrowthLvUP : public GrowthPage {
 private:
  struct StatRow : StatSign {
    void Fill(Layout& layout);

    Ref<Label> Now, Next;
  };

  void Fill(Layout& layout) override;

  void UpdateUI() override;
  void SetDesc(int gainedBonus);
  void ShowStats();
  void LvUpBtnClk();
  void RcvPlayerLevelUp(Ref<ZezGame::PlayerLevelUpRes> answer);

  Ref<SceneObject> defaultUIObj, maxUIObj, btn_Up, upBtnMaskObj;
  Ref<Label> lb_currentLV, lb_nextLV, lb_maxLV, lb_cardNum;
  Ref<CurrencyUI> upGold;
  Ref<GrowthGains> descList;
  std::array<StatRow, 5> statRows;
};
