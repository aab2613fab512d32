#include "match/rules/PvPModeRule.h"

#include "app/global/LiveBattle.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/LoadingManager.h"
#include "core/CommonDefine.h"
#include "match/Match.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/states/BatterView.h"
#include "match/states/PitcherView.h"
#include "match/states/ResultView.h"
#include "model/account/UserData.h"
#include "model/progress/UserAbilityMissionData.h"
#include "model/progress/UserAchievementsData.h"

PvPModeRule::PvPModeRule() {
  UserData::Instance()->userAbilityMission->ClearAddProgress();
  UserData::Instance()->userAchievements->ClearInGameProgress();
}

Ref<InGameStateBase> PvPModeRule::GetBatterView() { return New<BatterView_PvP>(); }
Ref<InGameStateBase> PvPModeRule::GetPitcherView() { return New<PitcherView_PvP>(); }

std::vector<Action<>> PvPModeRule::GetLoadActions() {
  std::vector<Action<>> actions = InGameRule::GetLoadActions();
  actions.push_back({this, &PvPModeRule::UserWait});
  return actions;
}

void PvPModeRule::UserWait() {
  LoadingManager::Instance()->waitingStep = true;
  LoadingManager::Instance()->Start(UserWaiting(LiveBattle::Current().reconnectGameWait));
}

Sequence PvPModeRule::UserWaiting(bool isRejoining) {
  LiveBattle::Current().AllUserLoading = false;
  if (isRejoining) {
    LoadingManager::Instance()->SetTurnStartWait();
  } else {
    LoadingManager::Instance()->SetUserWait();
  }
  if (!Battle().GetDisconnect()) {
    const auto send = isRejoining ? &ITcpClient::SendReconnectLoadingEnd : &ITcpClient::SendLoadingEndQ;
    InGame().SendSyncProtocol({Nobody, [send] { (Battle().*send)(); }}, ConnectionWaitTime::loadingEnd);
    co_await While([] { return !LiveBattle::Current().AllUserLoading && !Battle().GetDisconnect(); });
  }
  LoadingManager::Instance()->waitingStep = false;
}

// In the place of somebody who has left, it only throws down the middle.
void PvPModeRule::ChooseComputersPitch() {
  if (Game().IsAiPlay) {
    InGame().AI_Pitching();
  } else {
    InGame().Bot_Pitching();
  }
}

void PvPModeRule::OnCatcherBall() {
  CurrentPitch& pitch = ThePitch();
  if (Game().IsBotPlay) {
    pitch.CatcherBallP = pitch.CatcherBallB = true;
  } else {
    Battle().SendCatcherBallQ();
    (Game().IsMyAttack() ? pitch.CatcherBallB : pitch.CatcherBallP) = true;
  }
  InGame().OnPitchingBallEnd();
}

// The winner is the one that the battle server has named.
void PvPModeRule::SetGameEnd() {
  InGame().StopAll();
  Quintaro2WebClient::SetIndiCator(false);  // A change of pitchers is not answered any more.
  InGame().SetState(InGameController::State::GameResult);
}

Ref<InGameStateBase> PvPClubRule::GetBatterView() { return New<BatterView_PvPClub>(); }
Ref<InGameStateBase> PvPClubRule::GetPitcherView() { return New<PitcherView_PvPClub>(); }
Ref<InGameStateBase> PvPClubRule::GetResultView() { return New<ResultView_ClubPvP>(); }
