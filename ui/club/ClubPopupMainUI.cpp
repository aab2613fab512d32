/*
 * Fills the clubhouse page from a club record and leads from it to the club's other screens. A new
 * record is first stored where the window and the account can find it, then the server is asked
 * whether the grade or the weekly box has gone up. What there is to show comes in turn: a
 * promotion, the reward of a finished week, then the growth of this week's box. A record that
 * follows a check-in skips that chain, because the attendance part plays its own sequence.
 */
#include "ui/club/ClubPopupMainUI.h"

#include "app/common/Emblems.h"
#include "app/common/Texts.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/club/ClubSettingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"
#include "ui/club/ClubAlarms.h"
#include "ui/club/ClubEditPopupUI.h"
#include "ui/club/ClubGradeInfoPopup.h"
#include "ui/club/ClubGradePromoteUI.h"
#include "ui/club/ClubPopupUI.h"
#include "ui/club/ClubPopupWeeklyAttUI.h"
#include "ui/clubmates/ClubAttendancePopupUI.h"
#include "ui/clubmates/ClubJoinListPopupUI.h"
#include "ui/clubsearch/ClubSearchPopupUI.h"
#include "ui/clubsearch/ClubTexts.h"
#include "ui/common/CommonGetItemPop.h"
#include "ui/coop/ClubCooperationUI.h"
#include "ui/lobby/BasicTopUI.h"

using Zez::ClubAlarmData;

SCREEN(ClubPopupMainUI, Screen,
  WIDGETS(page, clubNameLabel, clubGradeNameLabel, clubRankLabel, clubMasterNameLabel, clubTrophyLimitLabel)
  WIDGETS(clubCPLabel, clubMemberCountLabel, clubIntroduceLabel, gradeFlag, gradeTooltip)
  WIDGETS(clubApprovalJoin, clubFreeJoin, clubJoinListBtn, clubEditBtn, joinAlarm, attendanceUI)
  EVENTS(OnClickGrade, OnClickEdit, OnClickJoinList, OnClickAttendance, OnClickSearch, OnClickCooperation))
SCREEN_PATH(ClubPopupMainUI, "UI/Prefabs/club/ClubPopupMainUI")

void ClubPopupMainUI::OnCreate() { WhileShown(&LobbyController::clubUpdate, &ClubPopupMainUI::UpdateAlarm); }

void ClubPopupMainUI::SetClubInfo(Ref<Zez::ClubInfo> newInfo) {
  // Stored before the request goes out, since both the callback and the failure path read info.
  Keep(newInfo);
  attendanceUI->Setting(info->WeeklyAttendance);
  // The server has opened the week's box by now, whatever becomes of the check.
  auto failed = [this] {
    // Without an answer boxUp is left as it was and no promotion is shown, but the page is still
    // filled and a waiting reward is still handed out.
    SetClubUI();
    CheckWeeklyReward();
  };
  Quintaro2WebClient::Request(New<ZezGame::ClubGradeUpCheckReq>(), true,
                              {this, &ClubPopupMainUI::ClubGradeUpCheckCallback}, {this, failed});
}

void ClubPopupMainUI::SetClubInfoAttended(Ref<Zez::ClubInfo> newInfo) {
  Keep(newInfo);
  // The attendance part is not given the new week here. It still holds the old one, which it needs
  // as the starting point of its animation.
  SetClubUI();
}

// The other pages go by the window's record.
void ClubPopupMainUI::Keep(const Ref<Zez::ClubInfo>& newInfo) {
  info = newInfo;
  if (const auto window = object->GetAbove<ClubPopupUI>()) window->info = info;
  // The account gets a copy of its own, so later changes to info do not reach it; AddMember has to
  // change both.
  UserData::Instance()->myClub = Clone(info->ClubInfoBasic);
  if (const auto lobby = LobbyController::Instance()) lobby->topUI->UpdateUI();
}

void ClubPopupMainUI::ClubGradeUpCheckCallback(Ref<ZezGame::ClubGradeUpCheckRes> answer) {
  constexpr int FirstGrade = 1;
  // The answer says that the grade has gone up but is not asked which it is; the number comes from
  // the record fetched earlier.
  const int grade = info->ClubInfoBasic->ClubGrade->GradeId;
  attendanceUI->boxUp = answer->BoxUp;
  SetClubUI();
  // The first grade has none below it to be promoted from, so a club at grade 1 goes straight on
  // to the reward.
  if (!answer->GradeUp || grade == FirstGrade) return CheckWeeklyReward();
  // The reward check waits for the promotion to close, so the two popups do not cover each other.
  Open<ClubGradePromoteUI>({.closed = {this, &ClubPopupMainUI::CheckWeeklyReward}})->Setting(grade);
}

// UpgradeBox is passed on as the closing step, so the box grows after the reward popup has gone,
// or at once if there was no reward.
void ClubPopupMainUI::CheckWeeklyReward() { HandOutBox(*info, {attendanceUI, &ClubPopupWeeklyAttUI::UpgradeBox}); }

void ClubPopupMainUI::HandOutBox(Zez::ClubInfo& club, Action<> closed) {
  // Taking the reward out of the record makes a second call with the same record find nothing, so
  // the popup is not shown twice.
  const auto reward = std::exchange(club.WeeklyAttendanceReward, {});
  // The caller's next step has to run even when there is nothing to hand out, or the chain would
  // stop here.
  if (!reward) return closed();
  CommonGetItemPop::CreatePop(false, {reward->Reward}, closed)->SetClubReward(reward);
  ClubAlarms::Clear(&ClubAlarmData::WeeklyAttendanceReward);
}

void ClubPopupMainUI::SetClubUI() {
  using enum Zez::ClubPositionType;
  const Zez::ClubInfoBasic& club = *info->ClubInfoBasic;
  const auto& grades = Tables().clubGradeTable;
  page->Show();
  clubNameLabel->text = club.Name;
  clubGradeNameLabel->text = TextOf(grades.GetClubGrade(club.ClubGrade->GradeId)->ClubGradeNameId);
  gradeFlag->picture = Common::GetClubFlag(club.ClubGrade->GradeId);
  // A rank of 0 or less means that the club has none, and a text takes the place of the number.
  clubRankLabel->text = club.BattleRank > 0 ? SysMessageTableHelper::GetRanking(club.BattleRank)
                                            : TextOf(SysMessageType::Club_Ranking_None);
  // The range of steps goes by the grade held in the weekly record, which is separate from the
  // club's present grade used above.
  const auto weekly = grades.GetClubGrade(info->WeeklyAttendance->WeeklyClubGrade);
  gradeTooltip->SetText(Format(TextOf(SysMessageType::Club_Attendance_Tooltip), weekly->ClubAttendanceIdStart,
                               weekly->ClubAttendanceIdEnd));
  clubMasterNameLabel->text = info->MasterNickname;
  clubTrophyLimitLabel->text = TrophyLimitInWords(club.TrophyLimit);
  clubApprovalJoin->SetActive(club.JoinCondition == Zez::ClubJoinCondition::Approval);
  clubFreeJoin->SetActive(club.JoinCondition == Zez::ClubJoinCondition::Free);
  clubCPLabel->text = Common::GetNumberFormat(info->Cp);
  SetMemberCount();
  clubIntroduceLabel->text = info->Introduce;
  // The master sees both buttons, a manager the applicants alone, and other members neither.
  const Zez::ClubPositionType position = UserData::Instance()->myClubPosition;
  clubEditBtn->SetActive(position == Master);
  clubJoinListBtn->SetActive(position == Master || position == Manager);
}

void ClubPopupMainUI::SetMemberCount() {
  clubMemberCountLabel->text = Format("{0}/{1}", info->ClubInfoBasic->MemberCount, info->ClubInfoBasic->MemberMaxCount);
}

void ClubPopupMainUI::AddMember() {
  // The count is raised here without asking the server again: 12/30 becomes 13/30 at once, in the
  // account's copy as well as in the page's record.
  if (const auto club = UserData::Instance()->myClub) ++club->MemberCount;
  ++info->ClubInfoBasic->MemberCount;
  SetMemberCount();
}

void ClubPopupMainUI::UpdateAlarm() { joinAlarm->SetActive(ClubAlarms::Has(&ClubAlarmData::Applicant)); }

void ClubPopupMainUI::OnClickGrade() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubGradeInfoPopup>()->Setting(info->ClubInfoBasic->ClubGrade->GradeId, info->Cp);
}

void ClubPopupMainUI::OnClickEdit() {
  AudioManager::Instance()->PlayUINormalClk();
  // The edited record comes back through SetClubInfo, so saving an edit also runs the grade and
  // reward checks again.
  Open<ClubEditPopupUI>()->Setting(info, {this, &ClubPopupMainUI::SetClubInfo});
}

void ClubPopupMainUI::OnClickJoinList() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubApplicantListGetReq>();
  message->ClubSeq = info->ClubInfoBasic->Seq;
  auto answered = [this](Ref<ZezGame::ClubApplicantListGetRes> answer) {
    // AddMember is handed to the list so that the count on this page follows the applicants let in
    // there.
    Open<ClubJoinListPopupUI>()->UpdateList(answer->ApplicantList, {this, &ClubPopupMainUI::AddMember});
  };
  Quintaro2WebClient::Request(message, true, {this, answered});
}

void ClubPopupMainUI::OnClickAttendance() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubMemberListGetReq>();
  message->ClubSeq = info->ClubInfoBasic->Seq;
  auto answered = [](Ref<ZezGame::ClubMemberListGetRes> answer) {
    Open<ClubAttendancePopupUI>()->UpdateList(answer->Members);
  };
  Quintaro2WebClient::Request(message, true, {this, answered});
}

void ClubPopupMainUI::OnClickSearch() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubSearchPopupUI>();
}

void ClubPopupMainUI::OnClickCooperation() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubCooperationUI>()->ResetUI();
}
