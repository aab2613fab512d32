// The page of the challenges, for a player who has opened two of them, and for one who has opened all.
#include "app/lobby/LobbyController.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "samples/Stage.h"

namespace {

void OpenModesAfter(int games) {
  Stage::StartInLobby();
  UserData::Instance()->record->Data->Win = games;
  LobbyController::Instance()->ChangePage(LobbyController::Page::GameMode);
}

}  // namespace

SAMPLE(LobbyModeUI) { OpenModesAfter(6); }
SAMPLE(AllModesOpen) { OpenModesAfter(40); }
