/*
 * Keeps one row of item slots for batting and one for pitching, and answers which ticked items
 * count at the moment. SlotsInForce picks the row for the side that the user plays, and offering,
 * recounting and the effect queries all go through it. The lists for the server name their row
 * themselves and so do not depend on the side. Show only switches the object, and OnShow then
 * offers the slots anew.
 */
#include "match/items/InGameConsumableUI.h"

#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/items/InGameConsumableItemSlot.h"
#include "match/pitch/PitcherGauge.h"
#include "match/pitch/StrikeZone.h"
#include "model/account/UserData.h"
#include "protocol/records/Item.h"
#include "tables/TableManager.h"

namespace {

// Each ticked slot adds an entry with a count of 1, in the order of the slots. Without ticks the
// list is empty, not null.
List<Ref<Zez::Item>> OneOfEachTicked(const std::vector<Ref<InGameConsumableItemSlot>>& slots) {
  auto used = List<Ref<Zez::Item>>::Empty();
  for (const auto& slot : slots) {
    if (const auto item = slot->GetCheckItem()) used.Add(New<Zez::Item>(Zez::ItemType::Consumable, item->BasicId, 1));
  }
  return used;
}

}  // namespace

SCREEN(InGameConsumableUI, Screen, WIDGETS(batterItems, pitcherItems, batterSlot, pitcherSlot))

InGameConsumableUI& Consumables() { return *DefenceHud().inGameConsumableUI; }

// In the modes not named here the call does nothing, whether it asks to show or to hide.
void InGameConsumableUI::Show(bool show) {
  const GameMode mode = Game().GameMode;
  if (mode == GameMode::PVP || mode == GameMode::Pom || mode == GameMode::STMode || mode == GameMode::Lesson)
    object->SetActive(show);
}

void InGameConsumableUI::OnShow() {
  // Offer reads the account's item data without a test, so without that data both rows are hidden
  // and no slot is offered.
  const bool hasSlots = bool(UserData::Instance()->consumableData);
  batterItems->SetActive(hasSlots && Game().IsMyAttack());
  pitcherItems->SetActive(hasSlots && Game().IsMyDefence());
  if (!hasSlots) return;
  for (const auto& slot : SlotsInForce()) slot->Offer();
}

void InGameConsumableUI::Recount() {
  // The next showing offers the slots anew and reads their counts then, so hidden ones can be left
  // alone.
  if (!object->IsShown()) return;
  for (const auto& slot : SlotsInForce()) slot->Recount();
}

const InGameConsumableUI::Slots& InGameConsumableUI::SlotsInForce() const {
  // The row is returned by reference, so the empty one must outlive the call. It stands in when
  // the user is neither attacking nor defending.
  static const Slots None;
  return Game().IsMyAttack() ? batterSlot : Game().IsMyDefence() ? pitcherSlot : None;
}

int InGameConsumableUI::GetConsumEffect(ConsumableItemEffectType effect) const {
  for (const auto& slot : SlotsInForce()) {
    const auto item = slot->GetCheckItem();
    if (!item) continue;
    for (const auto& row : Tables().consumableItemEffectTable.GetConsumeEffects(item->BasicId)) {
      // Values are not added up: if two ticked items have the effect with 5 and 3, the one in the
      // earlier slot gives the result.
      if (row->ConsumableItemEffectType == +effect) return row->EffectValue;
    }
  }
  return 0;
}

bool InGameConsumableUI::CheckConsumeEffect(E_CONSUM_EFF look) const {
  return std::ranges::any_of(SlotsInForce(), [look](const auto& slot) {
    const auto item = slot->GetCheckItem();
    return item && item->GraphicEffectType == look;
  });
}

void InGameConsumableUI::SetConsumeEffect(E_CONSUM_EFF look) {
  if (CheckConsumeEffect(look)) InGame().inGameGoPool->SetConsumItemEffect(look, true);
}

// The ticks themselves stay, so the effect queries and the lists for the server answer as before.
void InGameConsumableUI::SwitchOffEffects() {
  for (E_CONSUM_EFF look : {E_CONSUM_EFF::BAT, E_CONSUM_EFF::BALL})
    InGame().inGameGoPool->SetConsumItemEffect(look, false);
  Hud().pitcherGauge->SetConsumeEffectEnable(false);
  InGame().strikeZone->SetConsumeEffectEnable(false);
}

List<Ref<Zez::Item>> InGameConsumableUI::GetBatterConsumableItem() const { return OneOfEachTicked(batterSlot); }
List<Ref<Zez::Item>> InGameConsumableUI::GetPitcherConsumableItem() const { return OneOfEachTicked(pitcherSlot); }
