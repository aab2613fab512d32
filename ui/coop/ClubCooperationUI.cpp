/*
 * Fetches the state of the event, shows it, and takes the chosen team into a match. ResetUI is the
 * hub: Set fills the page from its answer, and the end of a countdown or a refused start leads
 * back to it. The answer stays in res, where the later steps find the chosen team by the selected
 * index. The settings for the next match live outside the page, in GameManager.
 */
#include "ui/coop/ClubCooperationUI.h"

#include "app/common/Waits.h"
#include "app/lobby/EnterMatch.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "match/modes/ClubCooperationModeRule.h"
#include "model/match/GameManager.h"
#include "protocol/club/ClubMemberRecords.h"
#include "protocol/club/CooperationMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubModeTables.h"
#include "ui/club/ClubAlarms.h"
#include "ui/common/CommonGetItemPop.h"
#include "ui/coop/ClubCooperationRankPopupUI.h"
#include "ui/coop/ClubCooperationRecordUI.h"
#include "ui/coop/ClubCooperationTeamUI.h"
#include "ui/team/LobbyManageUI.h"

SCREEN(ClubCooperationUI, Screen,
  WIDGETS(teams, playPanel, idlePanel, startOff, recordOff, rankOff)
  WIDGETS(lb_TeamDesc, lb_Rule, lb_Ticket, lb_PlayTime, lb_IdleCaption, lb_IdleTime)
  EVENTS(OnClickBack, OnClickManage, OnClickHelp, OnClickRecord, OnClickRank, OnClickStart))
SCREEN_PATH(ClubCooperationUI, "UI/Prefabs/coop/ClubCooperationUI")

namespace {

ClubCooperationInGame& NextMatch() { return GameManager::Instance()->clubCooperationInGame; }

}  // namespace

// Nothing can be played before the event is known.
void ClubCooperationUI::OnCreate() {
  for (const auto& team : teams) team->Set();
}

void ClubCooperationUI::ResetUI() {
  Quintaro2WebClient::Request(New<ZezGame::ClubCooperationInfoReq>(), true, {this, &ClubCooperationUI::Set});
}

void ClubCooperationUI::Set(Ref<ZezGame::ClubCooperationInfoRes> answer) {
  using enum Zez::ClubCooperationState;
  res = answer;
  const Zez::ClubCooperationInfo& event = *res->ClubCooperationInfo;
  const bool isPlaying = event.State == Playing, isCounting = event.State == RankCalc;
  // The reset comes before FillCards, which may lead to SetRule on the same object.
  NextMatch().Init();
  playPanel->SetActive(isPlaying);
  idlePanel->SetActive(!isPlaying);
  recordOff->SetActive(!isPlaying);
  rankOff->SetActive(!isPlaying);
  lb_IdleCaption->text =
      isCounting ? Format(TextOf(SysMessageType::Club_Cooperation_RankCalcTime), event.RankCalcTime.TotalMinutes())
                 : TextOf(SysMessageType::Club_Cooperation_Waiting);
  // While the ranks are counted the cards stay filled, though the play panel is off.
  FillCards(isPlaying || isCounting);
  // The time left depends on the state: to the end while playing, to the ranks while counting,
  // otherwise to the start.
  CountDown(isPlaying ? lb_PlayTime : lb_IdleTime, isPlaying    ? event.EndRemainTime
                                                   : isCounting ? event.RankCalcRemainTime
                                                                : event.StartRemainTime);
  if (event.CooperationReward) TakeReward();
}

void ClubCooperationUI::CountDown(const Ref<Label>& label, TimeSpan left) {
  // The object is reused, not replaced, because the rank popup is given the same one.
  remainTime->SetTime(left);
  // Restart drops the countdown before it, so one runs at a time, and its end fetches the next
  // state.
  Restart(timeCoroutine, Common::Co_RenewAfter(label, remainTime, SysMessageType::Common_RemainTime,
                                               {this, &ClubCooperationUI::ResetUI}));
}

void ClubCooperationUI::FillCards(bool arePlayable) {
  const auto& shown = res->ClubCooperationInfo->Teams;
  // A refill goes back to the first team, since the old index may not fit the new list.
  select = 0;
  for (int i = 0; i < std::ssize(teams); ++i) {
    // The cards come from the layout and the teams from the answer. With three cards and two
    // teams, the third card rests.
    if (!arePlayable || i >= shown.Count()) {
      teams[i]->Set();
      continue;
    }
    teams[i]->Set(*shown[i], i, {this, &ClubCooperationUI::OnClickTeam});
    teams[i]->SetSelect(i == select);
  }
  // SetOn reads the selected team, so it is left out when the cards rest.
  if (arePlayable) SetOn();
}

void ClubCooperationUI::SetOn() {
  const Zez::ClubCooperationInfo& event = *res->ClubCooperationInfo;
  SetTeamDesc();
  lb_Rule->text = NextMatch().SetRule(event);
  lb_Ticket->text = Format("{0} / {1}", event.RemainTickets, event.MaxTickets);
  // The last ticket still leaves the start open, and 0 covers it.
  startOff->SetActive(event.RemainTickets < 1);
}

void ClubCooperationUI::SetTeamDesc() {
  const auto row = Tables().cooperationTeamTable.Get(res->ClubCooperationInfo->Teams[select]->TeamId);
  lb_TeamDesc->text = TextOf(row->TeamDescId);
}

void ClubCooperationUI::TakeReward() {
  const Ref<Zez::ClubReward> reward = res->ClubCooperationInfo->CooperationReward;
  ClubAlarms::Clear(&Zez::ClubAlarmData::CooperationReward);
  CommonGetItemPop::CreatePop(false, {reward->Reward})->SetClubReward(reward);
}

void ClubCooperationUI::OnClickTeam(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  select = index;
  // The loop goes over all the cards so that the earlier choice loses its cursor.
  for (int i = 0; i < std::ssize(teams); ++i) teams[i]->SetSelect(i == select);
  SetTeamDesc();
}

void ClubCooperationUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  object->Destroy();
}

void ClubCooperationUI::OnClickManage() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<LobbyManageUI>();
}

void ClubCooperationUI::OnClickHelp() {
  AudioManager::Instance()->PlayUINormalClk();
  Open({.path = "UI/Prefabs/coop/ClubBattleInfoPopupUI"});
}

void ClubCooperationUI::OnClickRecord() {
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(New<ZezGame::ClubCooperationRecordReq>(), true, {this, &ClubCooperationUI::RcvRecord});
}

void ClubCooperationUI::RcvRecord(Ref<ZezGame::ClubCooperationRecordRes> answer) {
  Open<ClubCooperationRecordUI>()->Set(*answer);
}

void ClubCooperationUI::OnClickRank() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubCooperationRankReq>();
  // The popup opens on this week's tab, so this has to ask for the current week.
  message->IsCurrent = true;
  Quintaro2WebClient::Request(message, true, {this, &ClubCooperationUI::RcvRank});
}

void ClubCooperationUI::RcvRank(Ref<ZezGame::ClubCooperationRankRes> answer) {
  Open<ClubCooperationRankPopupUI>()->Set(answer, remainTime);
}

void ClubCooperationUI::OnClickStart() {
  AudioManager::Instance()->PlayUINormalClk();
  ClubCooperationInGame& next = NextMatch();
  // The choice is stored first and the message copied from it, so the match and the server get the
  // same team and chance.
  next.teamId = res->ClubCooperationInfo->Teams[select]->TeamId;
  next.chance = teams[select]->IsChance();
  const auto message = New<ZezGame::ClubCooperationEnterReq>();
  message->IsChance = next.chance;
  message->TeamId = next.teamId;
  Quintaro2WebClient::Request(message, true, {this, &ClubCooperationUI::StartCallback});
}

void ClubCooperationUI::StartCallback(Ref<ZezGame::ClubCooperationEnterRes> answer) {
  using enum Zez::ClubCooperationResult;
  // A refusal enters no match. The player is told why, and closing that popup fetches the event
  // anew, which also resets the stored settings.
  if (answer->CooperationResult == ChanceUsed) return Refresh(SysMessageType::Club_DoubleChance_NoMore);
  if (answer->CooperationResult != Success) return Refresh(SysMessageType::ErrorMessage_CooperationNeedToRefresh);
  // The answer's data has to be in place before the change to the match.
  ClubCooperationModeRule::ClubCooperationDataSetting(*answer);
  ChangeToMatch();
  ClubAlarms::Clear(&Zez::ClubAlarmData::CooperationTicketMax);
}

void ClubCooperationUI::Refresh(SysMessageType why) {
  CreateDefaultPopup({.text = TextOf(why), .closed = {this, &ClubCooperationUI::ResetUI}});
}
