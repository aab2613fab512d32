// The trophy road, with prizes that are claimed, that wait and that are out of reach.
#include "app/lobby/LobbyController.h"
#include "engine/scene/Sample.h"
#include "localserver/Server.h"
#include "localserver/features/league/LeagueStanding.h"
#include "model/account/UserData.h"
#include "model/progress/TrophyRewardData.h"
#include "samples/Stage.h"

namespace {

// Puts the account at a given point of the road. The trophy counts are written in a server
// transaction and into the client's user, then the stops are marked on the client before the page
// opens.
void OpenRoad(int trophies, int best, int claimedBelow) {
  LocalServer::Server& server = Stage::StartInLobby();
  const Ref<UserData> user = UserData::Instance();
  LocalServer::Transaction step(*server.archive);
  const auto standing = server.accounts.BySuid(user->Suid)->Kept<LocalServer::LeagueStanding>();
  // Server and client get the same number in one statement, so the lobby and later server answers
  // agree.
  standing->Trophies = user->CurrentTrophy = trophies;
  standing->BestTrophies = user->CurrentBestTrophy = best;
  step.Commit();
  for (const auto& stop : user->trophyRewardData->trophyRewardInfos) {
    // The bound itself is left out: with claimedBelow at 1300 a stop at 1299 counts as claimed and
    // one at 1300 does not.
    stop->Rewarded = stop->TrophyCount < claimedBelow;
    stop->Purchased = stop->Rewarded && stop->SalesItem;
  }
  LobbyController::Instance()->ChangePage(LobbyController::Page::TrophyReward);
}

}  // namespace

SAMPLE(LobbyTrophyRewardUI) { OpenRoad(80, 80, 70); }
SAMPLE(FarOnTheRoad) { OpenRoad(1345, 1430, 1300); }
