/*
 * Offers the cards of the current deck and those dispatched to world leagues, and takes one of
 * them through to its XP gain. SetPop fills the screen, and two lobby notices later refresh the
 * info and the cards separately. A tap opens DailyPickSelectPop, which calls back into
 * RequestDailyPickSelect. The answer updates the user data, closes this screen and hands the
 * select popup what it needs for the animation.
 */
#include "ui/rewards/DailyPickPop.h"

#include <cmath>

#include "app/common/Cards.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/player/TeamSettingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/CardUI.h"
#include "ui/rewards/DailyPickLineup.h"
#include "ui/rewards/DailyPickSelectPop.h"

SCREEN(DailyPickPop, Screen,
  WIDGETS(lineupPlayers, dispatchResObj, dispatchGrid, dispatchEmptyObj)
  WIDGETS(eventObj, lb_EventRate, lb_GetXP, lb_Time, tp_Time))
SCREEN_PATH(DailyPickPop, "UI/Prefabs/rewards/DailyPickPopupUI")

std::string DailyPickPop::EventTag() {
  const float rate = UserData::Instance()->userAttendance->AttendanceData->DailyPickRate;
  // A whole rate loses its decimals and others keep one: 2.0 is written as 2, and 1.5 stays 1.5.
  const std::string number = rate == std::floor(rate) ? Format("{0:F0}", rate) : Format("{0:F1}", rate);
  return Format(TextOf(SysMessageType::DailyPick_EventTag), number);
}

void DailyPickPop::OnCreate() {
  WhileShown(&LobbyController::attendanceUpdate, &DailyPickPop::UpdateInfo);
  WhileShown(&LobbyController::playerCardUpdate, &DailyPickPop::UpdatePlayers);
}

void DailyPickPop::SetPop() {
  UpdateInfo();
  UpdatePlayers();
}

void DailyPickPop::UpdateInfo() {
  const UserAttendanceData& attendance = *UserData::Instance()->userAttendance;
  eventObj->SetActive(attendance.IsDailyPickEvent());
  lb_GetXP->text = Format(TextOf(SysMessageType::DailyPick_Info), attendance.AttendanceData->DailyPickXp);
  lb_EventRate->text = EventTag();
  // Each refresh replaces the running countdown, which still counts from the older RemainTime.
  Restart(timeSequence,
          Common::Co_RemainTime(lb_Time, attendance.RemainTime, tp_Time, SysMessageType::Common_RemainTime));
}

void DailyPickPop::UpdatePlayers() {
  ShowLineUp();
  ShowDispatched();
}

void DailyPickPop::ShowLineUp() {
  const UserTeamData& team = *UserData::Instance()->team;
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  const Action<Ref<UserPlayerData>> pick{this, &DailyPickPop::OnClickKeyPlayer};
  auto cell = lineupPlayers.begin();
  // The cell iterator is not reset between the two loops, so pitchers follow directly after the
  // hitters. Together they must fit into the 15 cells.
  for (int position = +DefencePosition::C; position <= +DefencePosition::DH; ++position) {
    const int id = deck.GetHitterIDFromDefence(DefencePosition(position));
    (*cell++)->SetPlayer(team.GetPlayerData(id), pick, {}, deck.GetHitterOrderFromID(id));
  }
  // Relies on C having the value 1, which puts each position in the cell one below its value. It
  // comes after the loop because SetPlayer sets the card up anew, and this icon has to stand over
  // that.
  lineupPlayers[+DefencePosition::DH - 1]->cardUI->PositionIconSet(Common::GetPositionString(DefencePosition::DH));
  for (const int id : deck.Pitchers()) (*cell++)->SetPlayer(team.GetPlayerData(id), pick);
}

void DailyPickPop::ShowDispatched() {
  const UserData& user = *UserData::Instance();
  size_t count = 0;
  for (const Ref<WorldLeagueData>& league : user.worldLeagueList) {
    for (const int id : league->info->DispatchPlayers) {
      // Cells are kept between refreshes and made only when they run out: with 3 at hand and 5
      // cards, 2 more are made. If the next refresh has 2 cards, the last 3 cells are hidden
      // below.
      if (count == disPatchPlayers.size()) {
        disPatchPlayers.push_back(Make<DailyPickLineup>(dispatchResObj, dispatchGrid->object));
      }
      disPatchPlayers[count++]->SetPlayer(user.team->GetPlayerData(id), {this, &DailyPickPop::OnClickKeyPlayer},
                                          Tables().worldLeagueBasicTable.Get(league->info->BasicId)->Nation);
    }
  }
  for (size_t spare = count; spare < disPatchPlayers.size(); ++spare) disPatchPlayers[spare]->object->Hide();
  dispatchGrid->Reposition();
  dispatchEmptyObj->SetActive(count == 0);
}

void DailyPickPop::OnClickKeyPlayer(Ref<UserPlayerData> card) {
  AudioManager::Instance()->PlayUINormalClk();
  // A spent pick still gives the click sound, but opens nothing.
  if (!UserData::Instance()->userAttendance->AttendanceData->IsDailyPickAble) return;
  // Remembered because the answer arrives later and has to find this popup again.
  selectPop = Open<DailyPickSelectPop>();
  selectPop->SetPop(card, {this, &DailyPickPop::RequestDailyPickSelect});
}

void DailyPickPop::RequestDailyPickSelect(Ref<UserPlayerData> card, bool isAd) {
  const auto message = New<ZezGame::DailyPickSelectReq>();
  message->PlayerType = card->GetPlayerType();
  message->BasicId = card->basicId;
  message->IsAd = isAd;
  Quintaro2WebClient::Request(message, true, {this, &DailyPickPop::RcvDailyPickSelect});
}

void DailyPickPop::RcvDailyPickSelect(Ref<ZezGame::DailyPickSelectReq> request,
                                      Ref<ZezGame::DailyPickSelectRes> answer) {
  UserData& user = *UserData::Instance();
  ZezGame::AttendanceCheckRes& offer = *user.userAttendance->AttendanceData;
  // CurrentXp and Count are the new totals from the answer, while AddXp is the gain alone. The
  // gain follows the flag of the request: with offers of 100 and 200, a pick with an advert
  // records 200.
  const auto gain = New<Zez::PlayerXp>(Zez::PlayerXp{.BasicId = request->BasicId,
                                                     .CurrentXp = answer->TotalXp,
                                                     .Count = answer->TotalPlayerCount,
                                                     .AddXp = request->IsAd ? offer.DailyPickAdXp : offer.DailyPickXp});
  // Cloned before SetPlayerXp runs, so the animation can start from the old values.
  const Ref<UserPlayerData> before = user.team->GetPlayerData(request->BasicId)->Clone();
  offer.IsDailyPickAble = false;
  user.SetPlayerXp(*gain);

  object->Destroy();
  // Tells only of the attendance change. The card change is announced by the select popup when its
  // animation ends.
  NotifyLobby(&LobbyController::attendanceUpdate);
  // The select popup may have been closed while the request was under way; the gain is stored by
  // then, and only the animation is skipped.
  if (selectPop) selectPop->UpAniStart(before, gain);
}
