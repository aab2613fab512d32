/*
 * Shows the awards that one card won for the player's team, and the clovers for them.
 */
#include "ui/worldleague/WorldLeagueResultAwardItem.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/TableManager.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/CardUI.h"
#include "ui/common/CommonItemUI.h"
#include "ui/worldleague/Abroad.h"

SCREEN(WorldLeagueResultAwardItem, Screen, WIDGETS(playerCard, awardTex, awardLabel, awardLabelObject, itemUI))

void WorldLeagueResultAwardItem::Setting(const ZezGame::WorldLeagueCompleteRes& res, int playerBasicId) {
  // The card must be in the player's team, as it is cloned straight away.
  playerCard->Setting(UserData::Instance()->team->GetPlayerData(playerBasicId)->Clone());
  playerCard->CardGaugeEnable(false);
  playerCard->SetDispatchOff();

  // Both ids must match, so an award to the same BasicId in another team does not count.
  const auto awards = res.AwardPlayers.FindAll(
      [&](const auto& award) { return award->BasicId == playerBasicId && award->TeamId == res.WorldLeagueTeamId; });
  for (int i = 0; i < std::ssize(awardTex); ++i) {
    const bool isUsed = i < awards.Count();
    awardLabelObject[i]->SetActive(isUsed);
    awardTex[i]->object->SetActive(isUsed);
    if (!isUsed) continue;
    awardLabel[i]->text = Abroad::AwardName(awards[i]->Type);
    Abroad::ShowTrophy(awards[i]->Type, awardTex[i]);
  }
  const auto league = Tables().worldLeagueBasicTable.Get(Abroad::TeamRow(res.WorldLeagueTeamId)->WorldLeagueBasicId);
  // Counts the awards found, even those beyond the places for trophies: 2 awards at 50 clovers
  // make 100.
  itemUI->SetItem(Zez::ItemType::Clover, 0, league->AwardsClover * awards.Count());
}
