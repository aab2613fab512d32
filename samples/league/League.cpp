#include "app/lobby/Entries.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"

SAMPLE(PitcherRecoverPop) {
  Stage::StartInLobby();
  UserData::Instance()->team->GetCurrentStartPitcher()->pitchAbleCount = 8;
  Common::GamePlayAbleCheck();
}
