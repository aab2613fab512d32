/*
 * Chooses the face of the play button, its ball count and the one countdown that will change it
 * next. Setting does all of this from UserData, and runs when the button is shown, when
 * playBtnUpdate is notified and when a countdown has led to a change. A reward event's end is
 * settled locally, while a change of the survival run is first asked of the server.
 */
#include "ui/lobby/LobbyPlayBtn.h"

#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Countdowns.h"
#include "model/account/UserData.h"
#include "model/progress/SuperSurvivalData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "ui/league/PlayBallCountUI.h"
#include "ui/survival/SuperSurvivalUI.h"

SCREEN(LobbyPlayBtn, Screen, WIDGETS(defaultBtn, EventBtns, SuperSurvivalBtn, ballCountUI) OPTIONAL(superSurvivalUI))

void LobbyPlayBtn::OnCreate() { WhileShown(&LobbyController::playBtnUpdate, &LobbyPlayBtn::Setting); }

void LobbyPlayBtn::Setting() {
  // The old countdown is stopped up front because several paths below start no new one, and it
  // would otherwise act on data that is no longer shown.
  proc.Stop();
  const Ref<UserData> user = UserData::Instance();
  const UserRewardEvent rewardEvent = user->rewardBoxesData ? user->rewardBoxesData->rewardEvent : UserRewardEvent();
  const Ref<Zez::RewardEventData> event = rewardEvent.GetData();
  // A reward event goes before the survival run. Leaving survival empty then also keeps its count
  // and its countdown out of the way, so proc has one user at a time.
  const Ref<SuperSurvivalData> survival = event ? nullptr : user->superSurvivalData;
  const bool isSurvival = survival && survival->IsEvent();

  // An event without a face of its own leaves the usual one.
  Ref<SceneObject> face = isSurvival ? SuperSurvivalBtn : defaultBtn;
  for (const Ref<SceneObject>& eventFace : EventBtns) {
    // The event's Resource is matched with the names of the objects in the layout. If none fits,
    // face stays as chosen above and all event faces are hidden.
    if (event && event->Resource == eventFace->name) face = eventFace;
    eventFace->SetActive(face == eventFace);
  }
  defaultBtn->SetActive(face == defaultBtn);
  SuperSurvivalBtn->SetActive(face == SuperSurvivalBtn);

  // Cleared first, so that no count of an earlier event remains when neither case below applies.
  ballCountUI->Setting(0, 0);
  if (event) ballCountUI->Setting(event->BallCount, event->StrikeCount);
  if (isSurvival) ballCountUI->Setting(survival->Info->BallCount, survival->Info->StrikeCount);

  if (superSurvivalUI) superSurvivalUI->Setting();

  if (event && event->RemainTime) Restart(proc, RewardEventProc(rewardEvent.remainTime));
  if (!survival || !survival->Info) return;

  // What has run out while another page was open is asked for now. A server that says zero is not asked again.
  if (survival->Info->EndRemainTime > TimeSpan::Zero()) {
    Restart(proc, SurvivalEventProc(survival->EndRemainTime));
  } else if (survival->IsNextEvent()) {
    Restart(proc, SurvivalEventProc(survival->StartRemainTime));
  }
}

Sequence LobbyPlayBtn::RewardEventProc(Ref<RemainTime> untilEnd) {
  co_await Common::Co_RunOut(untilEnd);
  Setting();
  LobbyController::Instance()->homeRewardEventUpdate.Notify();
}

// Only the request is sent here. The answer comes back to RcvSuperSurvivalInfoGet, which replaces
// the data and runs Setting, and that starts the next countdown if there is one.
Sequence LobbyPlayBtn::SurvivalEventProc(Ref<RemainTime> untilChange) {
  co_await Common::Co_RunOut(untilChange);
  Quintaro2WebClient::Request(New<ZezGame::SuperSurvivalInfoGetReq>(), true,
                              {this, &LobbyPlayBtn::RcvSuperSurvivalInfoGet});
}

void LobbyPlayBtn::RcvSuperSurvivalInfoGet(Ref<ZezGame::SuperSurvivalInfoGetRes> answer) {
  UserData::Instance()->superSurvivalData = New<SuperSurvivalData>(answer->Info);
  Setting();
}
