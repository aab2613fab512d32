// The slots, and how the items look while they count: the wax and the grip at the plate, the hot seams and the rosin on
// the mound.
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/items/InGameConsumableUI.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"
#include "protocol/records/Item.h"
#include "samples/match/hud/HudStage.h"

namespace {

void TickAllItems() {
  const auto owned = UserData::Instance()->consumableData = New<UserConsumableData>(nullptr);
  for (const Ref<UserConsumableItemSlot>& slot : owned->slots)
    slot->unlimitedRemainTime->SetTime(TimeSpan::FromMinutes(30));
  Consumables().object->Reshow();
}

}  // namespace

// Twelve tins of wax, and the grip without limit. The match stands still.
SAMPLE(HudItems) {
  EnterWithRunners();
  Stage::RunToNextTurn();
  const auto owned = UserData::Instance()->consumableData = New<UserConsumableData>(nullptr);
  owned->slots[1]->unlimitedRemainTime->SetTime(TimeSpan::FromMinutes(30));
  UserData::Instance()->SetItemCount(New<Zez::Item>(Zez::ItemType::Consumable, 1, 12));
  Consumables().object->Show();
  HoldAfter(0.5f);
}

SAMPLE(MatchItemsBatting) {
  Samples::Find("MatchBatting")();
  TickAllItems();
}

SAMPLE(MatchItemsPitching) {
  Samples::Find("MatchPitchChoice")();
  TickAllItems();
}
