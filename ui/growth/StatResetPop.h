// Deals a card's bonus points out anew, for tickets or money.
#pragma once

#include <array>

#include "tables/Table.h"
#include "ui/growth/CardStats.h"
#include "ui/growth/GrowthPage.h"

class CardUI;
class CurrencyUI;
class ResetPerToolTip;

namespace QuintaroTable {
struct BonusStatusReset;
}

namespace ZezGame {
struct StatResetRes;
}

class StatResetPop : public GrowthPage {
 protected:
  void Fill(Layout& layout) override;
  // Protected rather than private, because GrowthReset calls it each time it is shown with a card.
  void UpdateUI() override;

 private:
  struct StatRow : StatSign {
    void Fill(Layout& layout);

    Ref<Label> Bonus, Stat;
  };

  void ShowStats();
  void TicketResetClk();
  void GemResetClk();
  void ResetPerTipClk();
  // True pays with tickets, false with the price in resetTable. The callers check the cost first.
  void RequestResetStat(bool useTicket);
  void RcvResetStat(Ref<ZezGame::StatResetRes> answer);

  // lb_Name may be null, and so may playerCard, as the layout need not have them.
  Ref<Label> lb_Name, lb_Type, lb_BonusStat, lb_TicketNum;
  Ref<CardUI> playerCard;
  std::array<StatRow, 5> statRows;
  Ref<SceneObject> btnTicketMaskObj, btnGemMaskObj;
  Ref<CurrencyUI> price;
  Ref<ResetPerToolTip> resetTooltip;

  // The cost for the card's present rarity and bonus total. Set by UpdateUI and read by both reset
  // buttons.
  Row<QuintaroTable::BonusStatusReset> resetTable;
};
