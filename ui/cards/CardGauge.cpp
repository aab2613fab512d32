/*
 * Draws a card's progress towards its next level. CardBarSetUI picks one of its gauges by what the
 * card is, not owned, at the highest level, collecting or ready, and CardGauge then sets the text
 * and the bar's width.
 */
#include "ui/cards/CardGauge.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTableHelper.h"

namespace {

constexpr int MINSIZE = 20;  // A narrower bar would lose its round ends.
// Indexed by the card's upgrade, 0 to 3; SetCardBar leaves the icon alone for other values.
constexpr const char* LevelBarByUpgrade[] = {"Card_LvBar", "Card_LvBar_B", "Card_LvBar_G", "Card_LvBar_Y"};

}  // namespace

SCREEN(CardGauge, Screen,
  WIDGETS(lb_Txt)
  OPTIONAL(sp_Bar, sp_UpAble)
  SETTINGS(maxSize))

void CardGauge::SetText(std::string text) { lb_Txt->text = std::move(text); }

void CardGauge::SetValue(int current, int need) {
  SetText(Format("{0} / {1}", current, need));
  // Having enough gives a full bar, and a need of 0 is not divided by.
  const float share = current < need ? static_cast<float>(current) / static_cast<float>(need) : 1;
  sp_Bar->SetEnabled(current > 0);
  // With a maxSize of 120, 5 of 10 cards give 0.5 * 100 + 20 = 70. At 0 cards the width would be
  // 20, so the bar is switched off instead.
  sp_Bar->size.x = static_cast<float>(Trunc(share * static_cast<float>(maxSize - MINSIZE)) + MINSIZE);
  if (sp_UpAble) sp_UpAble->SetEnabled(current >= need);
}

void CardGauge::SetMax(int count) {
  SetText(ToText(count));
  if (sp_UpAble) sp_UpAble->SetEnabled(false);
}

SCREEN(CardBarSetUI, Screen,
  WIDGETS(cardGauges)
  OPTIONAL(lb_Lv, sp_LvIcon))

void CardBarSetUI::SetCardBar(const UserPlayerData& card) {
  if (lb_Lv) {
    lb_Lv->text = ToText(card.level);
    // The label's parent is switched, so what surrounds the number goes with it.
    lb_Lv->object->Parent()->SetActive(card.IsOwn());
  }
  if (sp_LvIcon && card.upgrade >= 0 && card.upgrade < std::ssize(LevelBarByUpgrade)) {
    sp_LvIcon->image = LevelBarByUpgrade[card.upgrade];
  }

  // Ownership is checked first, then the highest level, so the need for a next level is asked just
  // where there is one.
  if (!card.IsOwn()) return ShowOnly(NotOwned).SetText(SysMessageTableHelper::GetClass(card.getClass));
  if (card.IsMaxLv()) return ShowOnly(MaxLevel).SetMax(card.count);
  const int need = card.NextLevelUpNeedCard();
  // With a need of 10, 9 cards are still collecting and 10 are ready.
  ShowOnly(card.count < need ? Collecting : UpAble).SetValue(card.count, need);
}

CardGauge& CardBarSetUI::ShowOnly(Gauge gauge) {
  // The values of Gauge are indexes into cardGauges, so the layout must list the gauges in that
  // order.
  for (int i = 0; i < GaugeCount; ++i) cardGauges[i]->object->SetActive(i == gauge);
  return *cardGauges[gauge];
}
