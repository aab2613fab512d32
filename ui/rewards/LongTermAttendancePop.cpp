/*
 * Shows the account's check-in run: time left, last prize, progress bar, a cell for each day and a
 * rotating model of a featured player. SetPop builds the models and starts the rotation, while
 * UpdateUI redraws the rest from the run and is called again after a reset. A reset goes from the
 * button through a confirming popup to the server, and its answer changes the shared run before
 * anything is redrawn.
 */
#include "ui/rewards/LongTermAttendancePop.h"

#include "app/common/Items.h"
#include "app/common/LobbyModels.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/AttendanceTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/rewards/LongTermAttendanceItem.h"

namespace {

constexpr int BARMAXSIZE = 405;
constexpr float SecondsOnShow = 5;

LongTermAttendanceData& CalendarRun() { return *UserData::Instance()->longtermAttendance; }

// Copies of the account's cards, each in its own costume.
std::vector<Ref<UserPlayerData>> FeaturedPlayers() {
  // A piece that is no number is skipped. A player owned as several cards is added once for each
  // card, one owned as none adds nothing, so the list can be empty.
  std::vector<Ref<UserPlayerData>> players;
  for (const std::string& piece : Split(CalendarRun().basicData->LegendIds, ',')) {
    int basicId = 0;
    if (!FromText(piece, basicId)) continue;
    for (const auto& card : UserData::Instance()->team->PlayersOf(basicId)) {
      players.push_back(card->CloneInBaseCostume());
    }
  }
  return players;
}

}  // namespace

SCREEN(LongTermAttendancePop, Screen,
  WIDGETS(lb_RemainTime, tp_RemainTime, btn_Reset, lastCompleteObj, lastRetryObj, attWaitObj, dayObj, dayResObj)
  WIDGETS(lb_RewardName, tx_Reward, lb_DayCheckCount, sp_DayCheckBar, modelView)
  EVENTS(OnClickReset))
SCREEN_PATH(LongTermAttendancePop, "UI/Prefabs/rewards/LongTimeAttendancePopupUI")

void LongTermAttendancePop::SetPop() {
  modelView->Init(UIModelView::E_DEPTH::DEPTHM4);
  UpdateUI();
  // The list is kept because Co_PlayerShow pairs viewPlayers[i] with the model of the same index;
  // list and models must be set together and before the show starts.
  viewPlayers = FeaturedPlayers();
  modelView->ModelSet(viewPlayers);
  Restart(playerShow, Co_PlayerShow());
}

void LongTermAttendancePop::UpdateUI() {
  const LongTermAttendanceData& run = CalendarRun();
  Restart(TimeCoroutine,
          Common::Co_RemainTime(lb_RemainTime, run.RemainTime, tp_RemainTime, SysMessageType::Common_RemainTime));
  const bool failed = run.IsLastRewardFail();
  // A failed run alone doesn't offer the reset; AttendanceStartAble must hold as well.
  btn_Reset->SetActive(failed && run.AttendanceData->AttendanceStartAble);
  modelView->GetUITexture()->grey = failed;
  lastRetryObj->SetActive(failed);
  ShowLastReward();
  ShowDays();
}

void LongTermAttendancePop::ShowLastReward() {
  const LongTermAttendanceData& run = CalendarRun();
  const QuintaroTable::LongTermAttendanceBasic& calendar = *run.basicData;
  const Zez::Item prize(calendar.CompleteRewardItemType, calendar.CompleteRewardBasicId, calendar.CompleteRewardCount);
  tx_Reward->picture = Common::GetItemTexture(prize);
  lb_RewardName->text = Format("{0}x{1}", Common::GetItemName(prize), prize.Count);
  lb_DayCheckCount->text = Format("{0}/{1}", run.checkedDay(), calendar.CompleteRewardDays);

  const int today = run.AttendanceData->Days;
  lastCompleteObj->SetActive(today > 0 && run.IsLastRewardComplete());
  // The label counts checked days, the bar days gone by. With 7 of 28 days gone the share is 0.25
  // and the width 101, cut from 101.25; beyond day 28 the cap holds it at 405.
  const float share = static_cast<float>(today) / static_cast<float>(calendar.CompleteRewardDays);
  sp_DayCheckBar->size.x = static_cast<float>(std::min(Trunc(share * BARMAXSIZE), BARMAXSIZE));
  sp_DayCheckBar->SetEnabled(today > 0);
}

void LongTermAttendancePop::ShowDays() {
  const bool hasBegun = CalendarRun().AttendanceData->Days > 0;
  attWaitObj->SetActive(!hasBegun);
  dayObj->object->SetActive(hasBegun);
  if (!hasBegun) return;
  // Cells are made only as far as they are lacking, so a redraw after a reset reuses them instead
  // of adding a second set.
  while (std::ssize(dayItems) < CalendarRun().basicData->TotalDays) {
    dayItems.push_back(Make<LongTermAttendanceItem>(dayResObj, dayObj->object));
  }
  dayObj->Reposition();
  for (int day = 1; const auto& item : dayItems) item->SetItem(day++);
}

Sequence LongTermAttendancePop::Co_PlayerShow() {
  const int count = std::ssize(viewPlayers);
  // Without models there is nothing to turn to, and the loop's step would take a remainder by
  // zero.
  if (count == 0) co_return;
  for (int turn = 0;; turn = (turn + 1) % count) {
    // One model is visible at a time. With three players turn runs 0, 1, 2, 0, five seconds each,
    // until the coroutine is stopped.
    for (int i = 0; i < count; ++i) modelView->GetModelObj(i)->SetActive(i == turn);
    const Ref<SceneObject> model = modelView->GetModelObj(turn);
    Common::SetLobbyCharHand(*viewPlayers[turn], model);
    model->Get<CharacterManager>()->MyPositionAniStart(*viewPlayers[turn]);
    co_await Seconds(SecondsOnShow);
  }
}

void LongTermAttendancePop::OnClickReset() {
  if (!CalendarRun().IsLastRewardFail()) return;
  AudioManager::Instance()->PlayUINormalClk();
  CreateDefaultPopup({.text = TextOf(SysMessageType::Attendance_LongTerm_Reset_Info),
                      .buttons = ButtonType::OKCancel,
                      .okText = TextOf(SysMessageType::Attendance_LongTerm_Reset),
                      .warns = true,
                      .ok = {this, &LongTermAttendancePop::RequestReset}});
}

void LongTermAttendancePop::RequestReset() {
  Quintaro2WebClient::Request(New<ZezGame::LongTermAttendanceResetReq>(), true,
                              {this, &LongTermAttendancePop::RcvReset});
}

void LongTermAttendancePop::RcvReset(Ref<ZezGame::LongTermAttendanceResetRes> answer) {
  // StartOver comes first because UpdateUI reads the run again: with Days back at 0 the day cells
  // give way to attWaitObj and the bar is switched off.
  CalendarRun().StartOver(answer->Days);
  // The old run's end means nothing now: the new one begins with the next check-in.
  if (answer->Days == 0) CalendarRun().RemainTime->SetTime(UserData::Instance()->userAttendance->RemainTime->Time());
  NotifyLobby(&LobbyController::longtermAttendanceUpdate);
  UpdateUI();
}
