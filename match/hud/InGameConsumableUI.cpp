/*
 * Keeps the consumable items in force for the user, in one list for batting and one for pitching.
 * OnShow rebuilds the list of the side he is on from his item slots and sets the matching effects.
 * The questions about effects go through TicksInForce and so see that side alone, while the two
 * getters turn either list into items of one piece each.
 */
#include "match/hud/InGameConsumableUI.h"

#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/hud/DefenceUI.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"
#include "protocol/records/Item.h"
#include "tables/TableManager.h"

namespace {

List<Ref<Zez::Item>> OneOfEach(const std::vector<Row<QuintaroTable::ConsumableItemBasic>>& items) {
  auto used = List<Ref<Zez::Item>>::Empty();
  for (const auto& item : items) used.Add(New<Zez::Item>(Zez::ItemType::Consumable, item->BasicId, 1));
  return used;
}

}  // namespace

KNOWN_TO_LAYOUTS(InGameConsumableUI)

InGameConsumableUI& Consumables() { return *DefenceHud().inGameConsumableUI; }

void InGameConsumableUI::Show(bool show) {
  const GameMode mode = Game().GameMode;
  // In the other modes the call does nothing, even when it asks to hide.
  if (mode == GameMode::PVP || mode == GameMode::Pom || mode == GameMode::STMode || mode == GameMode::Lesson)
    object->SetActive(show);
}

void InGameConsumableUI::OnShow() {
  const Ref<UserConsumableData>& owned = UserData::Instance()->consumableData;
  const bool bats = Game().IsMyAttack();
  // Without his items, or with the user on neither side, both lists stay as they are.
  if (!owned || (!bats && !Game().IsMyDefence())) return;

  Ticks& ticks = bats ? batterItems : pitcherItems;
  // Only the list of the present side is built anew. The other keeps its ticks.
  ticks.clear();
  for (const Ref<UserConsumableItemSlot>& slot : owned->slots) {
    const Row<QuintaroTable::ConsumableItemBasic> item = slot->GetData();
    // Skips the items of the other side. When he bats, those for P are passed over; when he
    // pitches, those not for P.
    if (bats == (item->PositionType == Zez::PositionType::P)) continue;
    const bool ticked = slot->Unilimited();
    if (ticked) ticks.push_back(item);
    // Rosin shows only as the pitch is released.
    if (item->GraphicEffectType != E_CONSUM_EFF::ROSIN)
      InGame().inGameGoPool->SetConsumItemEffect(item->GraphicEffectType, ticked);
  }
}

const InGameConsumableUI::Ticks& InGameConsumableUI::TicksInForce() const {
  // Outlives the call, so that a reference to it can be returned when the user is on neither side.
  static const Ticks None;
  return Game().IsMyAttack() ? batterItems : Game().IsMyDefence() ? pitcherItems : None;
}

int InGameConsumableUI::GetConsumEffect(ConsumableItemEffectType effect) const {
  for (const auto& item : TicksInForce()) {
    for (const auto& row : Tables().consumableItemEffectTable.GetConsumeEffects(item->BasicId)) {
      // The first match in slot order wins and values are not added up: items worth 5 and 3 give
      // 5.
      if (row->ConsumableItemEffectType == +effect) return row->EffectValue;
    }
  }
  return 0;
}

bool InGameConsumableUI::CheckConsumeEffect(E_CONSUM_EFF look) const {
  return std::ranges::any_of(TicksInForce(), [look](const auto& item) { return item->GraphicEffectType == look; });
}

void InGameConsumableUI::SetConsumeEffect(E_CONSUM_EFF look) {
  // This only ever switches an effect on. One whose item is not ticked is left alone.
  if (CheckConsumeEffect(look)) InGame().inGameGoPool->SetConsumItemEffect(look, true);
}

List<Ref<Zez::Item>> InGameConsumableUI::GetBatterConsumableItem() const { return OneOfEach(batterItems); }
List<Ref<Zez::Item>> InGameConsumableUI::GetPitcherConsumableItem() const { return OneOfEach(pitcherItems); }
