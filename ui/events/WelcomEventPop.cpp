/*
 * Tracks three beginner tasks, opens the popup for each and pays a prize once all are done. The
 * static checks read the account afresh on every call, so nothing about progress is stored here.
 * UpdateUI redraws from them when the popup is created, when attendanceUpdate is notified, and
 * when the gift's wait ends. The arrays, the tasks and the switch in TaskClk share one order.
 */
#include "ui/events/WelcomEventPop.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "model/progress/UserOpeningMissionData.h"
#include "model/progress/UserTimeGiftData.h"
#include "protocol/modes/BeginnerMessages.h"
#include "ui/events/TimeGiftPopupUI.h"
#include "ui/opening/OpeningMissionPopupUI.h"
#include "ui/rewards/AttendancePop.h"

namespace {

constexpr float BarOfOneTask = 212;

bool HasTimeGift() {
  const auto gift = UserData::Instance()->timeGiftData;
  return gift && gift->info;
}

}  // namespace

SCREEN(WelcomEventPop, Screen,
  WIDGETS(tasks, timeGiftRemainObj, timeGiftReceiveObj, lb_RemainTime, sp_Bar, btn_Reward)
  EVENTS(TaskClk, RewardClk))
SCREEN_PATH(WelcomEventPop, "UI/Prefabs/events/WelComeEventPopUpUI")

void WelcomEventPop::Task::Fill(Layout& layout) { WIDGETS(onObj, offObj, newMark) }

bool WelcomEventPop::TraningingEnd() { return !UserData::Instance()->openingMissionData->Enable(); }
// A claimed gift counts as done, because claiming empties info, but so does having no gift at all.
bool WelcomEventPop::TimeGiftEnd() { return !HasTimeGift(); }
bool WelcomEventPop::AttendanceEnd() { return UserData::Instance()->userAttendance->AllReceived(); }
bool WelcomEventPop::TimeGiftGetAble() {
  return HasTimeGift() && UserData::Instance()->timeGiftData->remainTime->NoTime();
}

void WelcomEventPop::OnCreate() {
  // TimeGiftPopupUI notifies this after a claim, which is how a gift taken there turns into a
  // finished task here.
  WhileShown(&LobbyController::attendanceUpdate, &WelcomEventPop::UpdateUI);
  UpdateUI();
}

void WelcomEventPop::UpdateUI() {
  const bool done[] = {TraningingEnd(), TimeGiftEnd(), AttendanceEnd()};
  // The camp is marked while it is open, the gift only when it can be taken, and the check-ins
  // never.
  const bool news[] = {!TraningingEnd(), TimeGiftGetAble(), false};
  for (int i = 0; i < std::ssize(tasks); ++i) {
    tasks[i].onObj->SetActive(!done[i]);
    tasks[i].offObj->SetActive(done[i]);
    tasks[i].newMark->SetActive(news[i]);
  }
  btn_Reward->interactable = IsAllClear();
  sp_Bar->object->SetActive(GetCompleteCount() > 0);
  // Two finished tasks give 2 * 212 = 424. At zero the bar is hidden instead.
  sp_Bar->size.x = GetCompleteCount() * BarOfOneTask;
  ShowTimeGift();
}

void WelcomEventPop::ShowTimeGift() {
  timeGiftRemainObj->SetActive(HasTimeGift() && !TimeGiftGetAble());
  timeGiftReceiveObj->SetActive(TimeGiftGetAble());
  // The countdown runs only while there is something to wait for. When it ends, UpdateUI finds the
  // gift ready and starts no other.
  if (HasTimeGift() && !TimeGiftGetAble()) Restart(TimeCoroutine, Co_TimeGift());
}

Sequence WelcomEventPop::Co_TimeGift() {
  co_await Common::Co_RemainTimeSimple(lb_RemainTime, UserData::Instance()->timeGiftData->remainTime);
  UpdateUI();
}

void WelcomEventPop::TaskClk(int task) {
  const bool done[] = {TraningingEnd(), TimeGiftEnd(), AttendanceEnd()};
  // A finished task doesn't open, which also keeps TimeGiftPopupUI from being opened without the
  // info it reads.
  if (done[task]) return;
  AudioManager::Instance()->PlayUINormalClk();
  switch (task) {
    case 0: return Open<OpeningMissionPopupUI>()->Setting();
    case 1: return Open<TimeGiftPopupUI>()->TimeAni();
    default: Open<AttendancePop>();
  }
}

void WelcomEventPop::RewardClk() {
  // The server is asked only if the prize is unclaimed and all three tasks are done.
  if (UserData::Instance()->userAttendance->AttendanceData->WelcomeClearGet || !IsAllClear()) return;
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(New<ZezGame::WelcomeClearGetReq>(), true, {this, &WelcomEventPop::RcvReward});
}

void WelcomEventPop::RcvReward(Ref<ZezGame::WelcomeClearGetRes> answer) {
  // An answer without a reward leaves the flag unset and the popup open, so the button can be
  // tried again.
  if (!answer->RewardData) return;
  // Set before the notice, so that listeners already see the prize as claimed.
  UserData::Instance()->userAttendance->AttendanceData->WelcomeClearGet = true;
  Common::TakeReward(answer->RewardData);
  NotifyLobby(&LobbyController::attendanceUpdate);
  object->Destroy();
}
