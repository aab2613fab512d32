// The day's gifts and picks, on a server that answers them.
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/Server.h"
#include "localserver/features/player/FirstSteps.h"
#include "model/account/UserData.h"
#include "model/progress/Attendance.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "protocol/player/TeamSettingMessages.h"
#include "samples/Stage.h"
#include "tables/economy/AttendanceTables.h"
#include "ui/rewards/AttendancePop.h"
#include "ui/rewards/DailyPickPop.h"
#include "ui/rewards/DailyPickSelectPop.h"
#include "ui/rewards/KeyPlayerSelectPop.h"
#include "ui/rewards/LongTermAttendancePop.h"

namespace {

// As it would stand on that day, with every so many days missed.
void OpenCalendarOn(int today, int missesEvery) {
  Stage::StartInLobby();
  LongTermAttendanceData& calendar = *UserData::Instance()->longtermAttendance;
  ZezGame::LongTermAttendanceCheckRes& run = *calendar.AttendanceData;
  run.Days = today;
  // For day 11 with every fifth missed, days 1 to 11 are checked except 5 and 10. Day 19 with
  // every second missed leaves only the odd days. With 1, each day counts as missed. missesEvery
  // must not be 0, as it divides.
  for (const auto& day : run.AttendanceRewards) day->IsChecked = day->Day <= today && day->Day % missesEvery != 0;
  // Today counts as remaining: with 28 days in all, day 11 leaves 18. Day 0 means that the run has
  // not begun, and gets a single day.
  calendar.RemainTime->SetTime(TimeSpan::FromDays(today == 0 ? 1 : calendar.basicData->TotalDays - today + 1));
  Open<LongTermAttendancePop>()->SetPop();
}

}  // namespace

SAMPLE(AttendancePop) {
  Stage::StartInLobby();
  UserData::Instance()->userAttendance->AttendanceData->Days = 3;
  Open<AttendancePop>();
}

// Opens no popup of its own; it goes by what a new account meets at the door.
SAMPLE(AttendanceRewardGetPop) { Stage::StartInLobby(Stage::Account::New, Stage::Arrival::AtTheDoor); }

SAMPLE(LongTermAttendancePop) { OpenCalendarOn(11, 5); }
SAMPLE(LongTermAttendanceFailed) { OpenCalendarOn(19, 2); }
SAMPLE(LongTermAttendanceWaiting) { OpenCalendarOn(0, 1); }

// During an event, with cards on tour.
SAMPLE(DailyPickPop) {
  Stage::StartInLobby(Stage::Account::Veteran);
  UserData& user = *UserData::Instance();
  user.userAttendance->AttendanceData->DailyPickRate = 1.5f;
  // Needs an account with at least two world leagues, hence the veteran. The cards are sent off
  // before the popup opens, so it finds them away.
  user.worldLeagueList.at(0)->info->DispatchPlayers = {100021, 100031, 200012};
  user.worldLeagueList.at(1)->info->DispatchPlayers = {100042, 200020};
  Open<DailyPickPop>()->SetPop();
}

SAMPLE(DailyPickSelectPop) {
  Stage::StartInLobby(Stage::Account::New);
  const auto popup = Open<DailyPickSelectPop>();
  // Answers a pick without a server: the animation gets a clone and a count one higher, while the
  // card itself stays as it was.
  auto gain = [popup](Ref<UserPlayerData> card, bool) {
    popup->UpAniStart(card->Clone(), New<Zez::PlayerXp>(Zez::PlayerXp{.CurrentXp = 40, .Count = card->count + 1}));
  };
  popup->SetPop(UserData::Instance()->team->GetMainChar(), {Nobody, gain});
}

SAMPLE(KeyPlayerSelectPop) {
  LocalServer::Server& server = Stage::StartInLobby(Stage::Account::New);
  UserData& user = *UserData::Instance();
  // Moves the server's own account to this step, found by the id the client holds. It has to be
  // done before the request below goes out.
  server.accounts.BySuid(user.Suid)->Kept<LocalServer::Tutorial>()->Step = LocalServer::TutorialStage::KeyPlayer;
  // The popup is opened only once the answer is there, as SetPop needs the list.
  auto open = [](Ref<ZezGame::KeyPlayerListGetRes> answer) { Open<KeyPlayerSelectPop>()->SetPop(answer); };
  Quintaro2WebClient::Request(New<ZezGame::KeyPlayerListGetReq>(), true, {Nobody, open});
}
