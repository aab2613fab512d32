// The world league's screens.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/rules/ComputerTeam.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "model/team/WorldLeagueData.h"
#include "samples/Stage.h"
#include "ui/worldleague/WorldLeageTeamlineup.h"

namespace {

// Team 104 of the first league, with two of the player's cards.
Ref<WorldLeagueTeamData> TeamWithGuests() {
  const auto record = New<Zez::WorldLeagueTeam>();
  record->TeamId = 104;
  record->AllPlayers = LocalServer::RosterOf<Zez::WorldLeaguePlayer>(
      *LocalServer::ComputerTeam(58, LocalServer::Dice::For("Sample", 104)));
  const Ref<WorldLeagueTeamData> team = WorldLeagueTeamData::Of(record);
  const UserTeamData& mine = *UserData::Instance()->team;
  team->InsertDispatchPlayer(*mine.GetBestOvr(mine.GetCurrentDeck()->battingOrder), PositionType::SS);
  team->InsertDispatchPlayer(*mine.CurrentStartPitcherFromOrder(0), PositionType::SP);
  return team;
}

}  // namespace

SAMPLE(WorldLeageTeamlineup) {
  Stage::StartInLobby();
  Open<WorldLeageTeamlineup>()->Setting(*TeamWithGuests());
}
