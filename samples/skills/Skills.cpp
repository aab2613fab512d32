// The skills of a card's slots, on a server that draws them.
#include <algorithm>

#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "engine/widgets/Button.h"
#include "localserver/Server.h"
#include "localserver/rules/Belongings.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "tables/cards/SkillPlaces.h"
#include "tables/cards/SkillTables.h"
#include "ui/skills/AbilityLevelUpUI.h"
#include "ui/skills/PlayerSkillEquipUI.h"
#include "ui/skills/PlayerSkillListItem.h"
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

// A change, once its show has been played.
SAMPLE(NewSkill) {
  Stage::StartInLobby();
  const Ref<PlayerSkillEquipUI> popup = Open<PlayerSkillEquipUI>();
  popup->SetSkillUI(CardWithSlot(0, true), 0);
  popup->object->FindBelow("btn_Request")->Get<Button>()->Tap();
}

// Its mission is done.
SAMPLE(AbilityLevelUpUI) {
  LocalServer::Server& server = Stage::StartInLobby();
  const Ref<UserData> user = UserData::Instance();
  for (const Ref<UserPlayerData>& card : user->team->AllPlayers()) {
    const auto next = card->GetNextUniqueSkill();
    if (!next) continue;
    LocalServer::Transaction step(*server.archive);
    const auto kept = server.accounts.BySuid(user->Suid)->Kept<LocalServer::Collection>()->Find(card->basicId);
    kept->MissionProgress = next->AbilityLevelUpMissionCount;
    step.Commit();
    return Open<AbilityLevelUpUI>()->SetUI(card);
  }
}

// Of the card whose slot may draw the most.
SAMPLE(PlayerSkillListPop) {
  Stage::StartInLobby();
  const auto skillsOf = [](const Ref<UserPlayerData>& card) {
    return card->GetActiveSkillFromSlot(0) ? SkillPlacesOf(card->basicId, 0, card->upgrade, {}).size() : 0;
  };
  const Ref<UserPlayerData> card = std::ranges::max(UserData::Instance()->team->AllPlayers(), {}, skillsOf);
  Open<PlayerSkillListPop>()->SetPop(card, 0, {});
}

// The last skill, which is closed.
SAMPLE(ClosedSkill) {
  Stage::StartInLobby();
  const Ref<PlayerSkillListPop> popup = Open<PlayerSkillListPop>();
  popup->SetPop(CardWithSlot(0, true), 0, {});
  popup->object->GetAllBelow<PlayerSkillListItem>().back()->object->Get<Button>()->Tap();
}

SAMPLE(SkillChances) {
  Stage::StartInLobby();
  const Ref<PlayerSkillListPop> popup = Open<PlayerSkillListPop>();
  popup->SetPop(CardWithSlot(1, true), 1, {});
  popup->object->FindBelow("btn_Rate")->Get<Button>()->Tap();
}
