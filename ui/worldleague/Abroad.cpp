/*
 * Looks up league, team and award data for the world league's screens and turns it into texts,
 * pictures and cards. League takes the picked index from WorldLeagueChoice, while the other
 * functions work on what they are handed. HolderOf relies on IsOwn to choose between the player's
 * card and one made from the tables.
 */
#include "ui/worldleague/Abroad.h"

#include "app/global/WorldLeagueChoice.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/modes/WorldLeagueTables.h"

namespace Abroad {

Ref<WorldLeagueData> League() {
  return UserData::Instance()->worldLeagueList.at(WorldLeagueChoice::Current().SelectWorldLeagueIndex);
}

Row<QuintaroTable::WorldLeagueBasic> RowOf(const WorldLeagueData& league) {
  return Tables().worldLeagueBasicTable.Get(league.info->BasicId);
}

Row<QuintaroTable::WorldLeagueTeam> TeamRow(int teamId) { return Tables().worldLeagueTeamTable.Get(teamId); }

std::string TeamName(int teamId) { return TextOf(TeamRow(teamId)->TeamNameId); }

void ShowLogo(int teamId, const Ref<Texture>& logo) {
  logo->Load("Texture/TeamLogo/Icon_Club" + TeamRow(teamId)->LogoResource);
}

void RatingGauge::Show(int sum, int teamId) const {
  const int most = TeamRow(teamId)->MaxRewardOvr;
  text->text = Format("{0}/{1}", sum, most);
  // The cast keeps the fraction: 450 of 600 fills the bar to 0.75, where whole numbers would give
  // 0.
  bar->SetValue(float(sum) / most);
  full->SetActive(sum >= most);
}

bool IsOwn(const WorldLeagueData& league, const Zez::WorldLeagueAwardPlayer& award) {
  // Both must match, so the same card id in another team's award doesn't count as the player's.
  return award.TeamId == league.info->DispatchTeamId && league.info->DispatchPlayers.Contains(award.BasicId);
}

Ref<UserPlayerData> HolderOf(const WorldLeagueData& league, const Zez::WorldLeagueAwardPlayer& award) {
  if (IsOwn(league, award)) return UserData::Instance()->team->GetPlayerData(award.BasicId)->Clone();
  // The kind of card is found by asking the batter table first and then the pitcher table; an id
  // in neither gives null, which callers must check for.
  const bool isBatter = bool(Tables().batterBasicTable[award.BasicId]);
  if (!isBatter && !Tables().pitcherBasicTable[award.BasicId]) return nullptr;
  const auto card = UserPlayerData::Of(isBatter ? PlayerType::Batter : PlayerType::Pitcher, award.BasicId);
  card->botStatID = award.BotStatusId;
  return card;
}

void ShowTrophy(Zez::WorldLeagueAwardType award, const Ref<Texture>& trophy) {
  trophy->Load(Format("Texture/WorldLeague/WLTrophy_{0}", +award));
}

std::string AwardName(Zez::WorldLeagueAwardType award) {
  // Awards count from 1 and their messages follow each other, so award 3 reads the id of Top1 plus
  // 2.
  return TextOf(+SysMessageType::WorldLeague_Status_Top1 - 1 + +award);
}

}  // namespace Abroad
