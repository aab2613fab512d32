// The skills of a card's slots, on a server that draws them.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "ui/skills/PlayerSkillEquipUI.h"
#include "ui/skills/PlayerSkillListPop.h"

namespace {

// A card of the rich account with that slot open, and filled or empty.
Ref<UserPlayerData> CardWithSlot(int slot, bool filled) {
  for (const Ref<UserPlayerData>& card : UserData::Instance()->team->AllPlayers()) {
    if (filled ? bool(card->GetActiveSkillFromSlot(slot)) : card->SkillSlotActiveCheck(slot)) return card;
  }
  return {};
}

}  // namespace

SAMPLE(PlayerSkillEquipUI) {
  Stage::StartInLobby();
  Open<PlayerSkillEquipUI>()->SetSkillUI(CardWithSlot(0, true), 0);
}

SAMPLE(EmptySkillSlot) {
  Stage::StartInLobby();
  Open<PlayerSkillEquipUI>()->SetSkillUI(CardWithSlot(1, false), 1);
}

SAMPLE(PlayerSkillListPop) {
  Stage::StartInLobby();
  Open<PlayerSkillListPop>()->SetPop(CardWithSlot(0, true), 0, {});
}
