// How the items look while they count: the wax and the grip at the plate, the hot seams and the rosin on the mound.
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/hud/InGameConsumableUI.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"

namespace {

void TickAllItems() {
  const auto owned = UserData::Instance()->consumableData = New<UserConsumableData>(nullptr);
  for (const Ref<UserConsumableItemSlot>& slot : owned->slots)
    slot->unlimitedRemainTime->SetTime(TimeSpan::FromMinutes(30));
  Consumables().object->Reshow();
}

}  // namespace

SAMPLE(MatchItemsBatting) {
  Samples::Find("MatchBatting")();
  TickAllItems();
}

SAMPLE(MatchItemsPitching) {
  Samples::Find("MatchPitchChoice")();
  TickAllItems();
}
