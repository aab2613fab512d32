/*
 * Runs the club window: it holds the club record, turns a chosen tab into a request and passes the
 * answer to that tab's screen. The record has to be set through SetClanData before the tabs start,
 * because the requests take the club's number from it. The clubhouse uses that record on the first
 * opening and fetches a new one on later visits. The marks on the tabs are worked out from the
 * shared alarms and the record together, and are cleared as the answers arrive.
 */
#include "ui/club/ClubPopupUI.h"

#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ConfrontationMessages.h"
#include "ui/club/ClubAlarms.h"
#include "ui/club/ClubPopupMainUI.h"
#include "ui/clubleague/ConfrontationUI.h"
#include "ui/clubmates/ClubBoardPopupUI.h"
#include "ui/clubmates/ClubPopupMemberUI.h"

namespace {

// Written to the board's shared cooltime whenever an answer with the board arrives.
constexpr int BoardCooltime = 3;

// Builds a request that carries nothing but the club's number; it fits message types that have a
// ClubSeq field.
template <class Message>
Ref<Message> About(const Zez::ClubInfo& club) {
  const auto message = New<Message>();
  message->ClubSeq = club.ClubInfoBasic->Seq;
  return message;
}

}  // namespace

SCREEN(ClubPopupUI, Screen,
  WIDGETS(trophyLabel, menuTabs, mainUI, memberUI, confrontationUI, boardUI)
  WIDGETS(coopNewIcon, boardNewIcon, confrontationOnIcon, confrontationOffIcon))
SCREEN_PATH(ClubPopupUI, "UI/Prefabs/club/ClubPopupUI")

void ClubPopupUI::OnCreate() { WhileShown(&LobbyController::clubUpdate, &ClubPopupUI::UpdataAlarm); }

void ClubPopupUI::OnStart() {
  menuTabs->Init({this, &ClubPopupUI::OnTab});
  menuTabs->SetTap(+CLUBWINDOWS::MAIN);
  // Cleared after the first tab is set, so that the clubhouse can use the record that the opener
  // has just fetched instead of asking for it again.
  firstOpen = false;
  trophyLabel->text = ToText(UserData::Instance()->CurrentTrophy);
  if (StartTab != CLUBWINDOWS::NONE) Start(Co_GoToStartTab());
}

Sequence ClubPopupUI::Co_GoToStartTab() {
  // The jump is put off by a frame, which lets the clubhouse tab be set up before another takes
  // its place.
  co_await NextFrame();
  // StartTab is reset as it is read, so the jump happens once.
  menuTabs->ToggleClk(+std::exchange(StartTab, CLUBWINDOWS::NONE));
}

// The lobby's marks may have changed with what was looked at here.
void ClubPopupUI::OnHide() { NotifyLobby(&LobbyController::clubUpdate); }

void ClubPopupUI::SetClanData(const Ref<Zez::ClubInfo>& newInfo) {
  using enum Zez::ConfrontationState;
  info = newInfo;
  LobbyController::Instance()->confrontationState = info->ConfrontationState;
  UpdataAlarm();
  // The league counts as on while rosters are being built or matches are scheduled; in any other
  // state the off icon shows.
  const bool isOn = info->ConfrontationState == RosterBuild || info->ConfrontationState == Schedule;
  confrontationOnIcon->SetActive(isOn);
  confrontationOffIcon->SetActive(!isOn);
}

void ClubPopupUI::UpdataAlarm() {
  // The window can be shown, or an alarm can change, before SetClanData has brought a record.
  if (!info) return;
  // Two sources light this mark: the alarm, and a rank reward noted in the record.
  // ConfrontationCallback clears both, as either one would keep it lit.
  coopNewIcon->SetActive(ClubAlarms::Has(&Zez::ClubAlarmData::ClubConfrontation) || info->HasConfrontationRankReward);
  boardNewIcon->SetActive(ClubAlarms::Has(&Zez::ClubAlarmData::ClubBoard));
}

// Whoever comes back to a tab sees it as it is by then.
void ClubPopupUI::OnTab(int tab) {
  using Quintaro2WebClient::Request;
  switch (CLUBWINDOWS(tab)) {
    case CLUBWINDOWS::MAIN:
      if (firstOpen) return mainUI->SetClubInfo(info);
      return Request(About<ZezGame::ClubInfoGetReq>(*info), true, {this, &ClubPopupUI::ClubInfoGetCallback});
    case CLUBWINDOWS::MEMBER:
      return Request(About<ZezGame::ClubMemberListGetReq>(*info), true,
                     {this, &ClubPopupUI::ClubMemberListGetCallback});
    case CLUBWINDOWS::CONFRONTATION:
      // Unlike the requests for the other tabs, this one carries no club number.
      return Request(New<ZezGame::ConfrontationInfoReq>(), true, {this, &ClubPopupUI::ConfrontationCallback});
    case CLUBWINDOWS::BOARD:
      return Request(About<ZezGame::ClubBoardGetReq>(*info), true, {this, &ClubPopupUI::ClubBoardGetCallback});
    case CLUBWINDOWS::NONE: return;
  }
}

void ClubPopupUI::ClubInfoGetCallback(Ref<ZezGame::ClubInfoGetRes> answer) {
  // The window's record is replaced too, so the next requests and marks go by the new one.
  info = answer->ClubInfo;
  mainUI->SetClubInfo(info);
}

void ClubPopupUI::ClubMemberListGetCallback(Ref<ZezGame::ClubMemberListGetRes> answer) {
  memberUI->UpdateList(answer->Members);
}

void ClubPopupUI::ConfrontationCallback(Ref<ZezGame::ConfrontationInfoRes> answer) {
  confrontationUI->Setting(answer);
  info->HasConfrontationRankReward = false;
  ClubAlarms::Clear(&Zez::ClubAlarmData::ClubConfrontation);
}

void ClubPopupUI::ClubBoardGetCallback(Ref<ZezGame::ClubBoardGetRes> answer) {
  *ClubBoardPopupUI::cooltime = BoardCooltime;
  ClubAlarms::Clear(&Zez::ClubAlarmData::ClubBoard);
  boardUI->SetData(*answer);
}
