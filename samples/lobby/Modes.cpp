// The page of the challenges, for a player who has opened two of them, and for one who has opened all.
#include "app/lobby/LobbyController.h"
#include "engine/scene/Sample.h"
#include "localserver/Feature.h"
#include "localserver/features/league/LeagueStanding.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "samples/Stage.h"

namespace {

// On the server too, so that they can be played from here.
void OpenModesAfter(int games) {
  Stage::OnServer(Stage::StartInLobby(), [games](LocalServer::Call& call) {
    call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = games;
  });
  UserData::Instance()->record->Data->Win = games;
  LobbyController::Instance()->ChangePage(LobbyController::Page::GameMode);
}

}  // namespace

SAMPLE(LobbyModeUI) { OpenModesAfter(6); }
SAMPLE(AllModesOpen) { OpenModesAfter(40); }
