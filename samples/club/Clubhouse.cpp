// The club's window and what its clubhouse opens.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "ui/club/ClubCPInfoPopupUI.h"
#include "ui/club/ClubGradeInfoPopup.h"
#include "ui/club/ClubGradePromoteUI.h"
#include "ui/club/ClubPopupUI.h"

namespace {

Ref<Zez::ClubInfo> JoinClub(Zez::ClubPositionType position = Zez::ClubPositionType::Master) {
  JoinSampleClub(Stage::StartInLobby(), position);
  const auto club = New<Zez::ClubInfo>();
  club->ClubInfoBasic = UserData::Instance()->myClub;
  club->Introduce = "Night games, daily check-ins, and nobody bunts.";
  club->MasterNickname = "CPU Falk";
  club->Cp = 4100;
  club->ConfrontationState = Zez::ConfrontationState::Schedule;
  club->WeeklyAttendance =
      New<Zez::ClubWeeklyAttendance>(Zez::ClubWeeklyAttendance{.Step = 3,
                                                               .StepExp = 14,
                                                               .RemainTime = TimeSpan::FromHours(61),
                                                               .WeeklyClubGrade = 4,
                                                               .RewardBoxBasicId = 303,
                                                               .FixGetMajor = 2,
                                                               .FixGetMinor = 4,
                                                               .FixGetNormal = 8});
  return club;
}

}  // namespace

SAMPLE(ClubPopupUI) {
  const auto club = JoinClub();
  Open<ClubPopupUI>()->SetClanData(club);
}
SAMPLE(ClubPromote) {
  Stage::StartInLobby();
  Open<ClubGradePromoteUI>()->Setting(6);
}
SAMPLE(ClubGradeInfoPopup) {
  Stage::StartInLobby();
  Open<ClubGradeInfoPopup>()->Setting(4, 4100);
}
SAMPLE(ClubCPInfoPopupUI) {
  Stage::StartInLobby();
  Open<ClubCPInfoPopupUI>();
}
