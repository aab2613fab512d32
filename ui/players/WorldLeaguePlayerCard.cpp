#include "ui/players/WorldLeaguePlayerCard.h"

#include "app/global/WorldLeagueChoice.h"
#include "model/account/UserData.h"
#include "model/team/WorldLeagueData.h"
#include "tables/TableManager.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/CardUI.h"

namespace {

bool CanImproveSkills(const UserPlayerData& card) {
  return card.IsAbilityActiveAble() || card.SkillSlotActiveCheck(0) || card.SkillSlotActiveCheck(1) ||
         card.AbilityLvUpAble();
}

}  // namespace

SCREEN(WorldLeaguePlayerCard, ReuseScrollItem, WIDGETS(cardUI))

void WorldLeaguePlayerCard::UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto card = Data<Ref<UserPlayerData>>();
  cardUI->Setting(card);
  if (card->isConfrontation) {
    cardUI->SetConfrontation(false);
  } else {
    SetMarks(*card);
  }
}

void WorldLeaguePlayerCard::SetMarks(const UserPlayerData& card) {
  const Ref<UserData> user = UserData::Instance();
  const bool isNew = user->newPlayerList.Contains(card.basicId);
  cardUI->UsingObjEnable(user->team->GetCurrentDeck()->IsEquippedPlayer(card.basicId, card.GetPlayerType()));
  cardUI->SetNewIcon(isNew);
  cardUI->SetRedAlert(!isNew && CanImproveSkills(card));

  const Ref<WorldLeagueTeamData> abroad = WorldLeagueChoice::Current().SelectWorldLeagueTeam;
  cardUI->SetWorldLeagueOvrLock(abroad && card.IsOwn() &&
                                card.OVR() < Tables().worldLeagueTeamTable.Get(abroad->info->TeamId)->RequireOvr);
}
