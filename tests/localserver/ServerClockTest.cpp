// The computer's clock is wrong for a while, and the server's goes on.
#include <regex>

#include "engine/scene/Finally.h"
#include "localserver/features/league/Rankings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Deeds.h"
#include "protocol/club/ClubSettingMessages.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/SuperPassMessages.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "protocol/modes/LessonMessages.h"
#include "protocol/modes/PomMessages.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

using LocalServer::Cycle;
using LocalServer::Period;

// What an earlier version has kept of an account.
struct StoredPass {
  static constexpr char KeptAs[] = "SeasonPass";

  int32_t Season{}, Points{};
  FIELDS(Season, Points)
};

struct StoredVisit {
  static constexpr char KeptAs[] = "LastPlayed";

  std::optional<DateTime> Day;
  FIELDS(Day)
};

class ServerClockTest : public NewPlayerTest {
 protected:
  // On a Wednesday, with something of all that time changes.
  void FillAccount() {
    app.clock.utc = today;
    MakeVeteran(*server, phone.suid);
    Give({LocalServer::Gems(5000)});
    const auto goods = Enter()->ShopGoodsListRes;
    EXPECT_EQ(
        phone.ResultOf(With(&ShopMembershipBuyReq::MembershipBasicId, goods->MembershipList[0]->MembershipBasicId)),
        Result::OK);
    const int32_t pass = phone.Ask(SuperPassStateGetReq())->SuperPassBasicId;
    EXPECT_EQ(phone.ResultOf(With(&ShopSuperPassGoodsBuyReq::ProductId, pass)), Result::OK);
    EXPECT_EQ(phone.ResultOf(With(&RewardBoxUnlockReq::Seq, 1)), Result::OK);
    EXPECT_EQ(phone.ResultOf(With(&LessonGameStartReq::LessonTeamId, 11)), Result::OK);
    EXPECT_EQ(phone.ResultOf(With(&PomGameStartReq::PomId, 1)), Result::OK);
    EXPECT_EQ(phone.ResultOf(With(&SuperPassRewardGetReq::Tier, 0)), Result::OK);
    Behind([](LocalServer::Call& call) {
      CountInRankings(call, WinLoseType::Win, 40);
      for (int kind = +MissionType::HitCount; kind < +MissionType::End; ++kind) Report(call, MissionType(kind), 2);
    });
    Told();
  }

  Ref<LobbyEnterRes> Enter() { return phone.Ask(LobbyEnterReq()); }

  // What the player sees, but for the time that is left, and the rivals in the rankings, who play on.
  std::string Told() {
    const auto lobby = Enter();
    const auto ownRank = lobby->MyLeagueRankGetRes->MyRank;
    std::string told = Format("{0} points in the league\n", ownRank ? ownRank->RankPoint : 0);
    lobby->MyLeagueRankGetRes = nullptr;
    lobby->GlobalRankGetRes = nullptr;
    lobby->NationalRankGetRes = nullptr;
    const std::vector<Ref<ProtocolRes>> answers = {lobby, phone.Ask(WorldLeagueInfoGetReq()),
                                                   phone.Ask(LessonDataGetReq()), phone.Ask(PomTicketInfoGetReq()),
                                                   phone.Ask(LongTermAttendanceCheckReq())};
    for (const auto& answer : answers) told += Print(answer) + "\n";
    return std::regex_replace(told, std::regex(R"((\d+\.)?\d\d:\d\d:\d\d(\.\d+)?)"), "…");
  }

  const DateTime today = Period::At(Cycle::Week, app.clock.utc).End() + TimeSpan::FromHours(60);
};

TEST_F(ServerClockTest, AClockThatIsBehindMeansNothingAndOneAheadThatTimeHasPassed) {
  FillAccount();
  const std::string before = Told();
  const struct {
    const char* clock;
    DateTime time;
  } starts[] = {{"right", today + TimeSpan::FromMinutes(5)},
                {"20 days behind", today - TimeSpan::FromDays(20)},
                {"right, and a little less fast than it was", today + TimeSpan::FromMinutes(3)},
                {"without a battery", DateTime::UnixEpoch()},
                {"set by hand, to last month", today - TimeSpan::FromDays(30)},
                {"right", today + TimeSpan::FromMinutes(10)}};
  for (const auto& start : starts) {
    SCOPED_TRACE(start.clock);
    app.clock.utc = start.time;
    EXPECT_NEAR((server->Now() - today).TotalMinutes(), 5, 6) << "while it runs";
    Restart();
    EXPECT_NEAR((server->Now() - today).TotalMinutes(), 5, 6);
    EXPECT_EQ(Told(), before);
  }

  const auto startIn = [&](int days) {
    app.clock.utc = today + TimeSpan::FromDays(days) + TimeSpan::FromHours(1);
    Restart();
  };
  startIn(40);
  EXPECT_TRUE(Enter()->AttendanceCheckRes->Reward);
  EXPECT_EQ(Enter()->ShopGoodsListRes->MembershipList[0]->Day, 0);
  EXPECT_TRUE(phone.Ask(LongTermAttendanceCheckReq())->Reward);
  const std::string afterwards = Told();
  startIn(0);
  EXPECT_EQ(Told(), afterwards);
  for (const int day : {1, 2, 3}) {
    startIn(day);
    EXPECT_TRUE(Enter()->AttendanceCheckRes->Reward);
    EXPECT_TRUE(phone.Ask(LongTermAttendanceCheckReq())->Reward);
    EXPECT_EQ(phone.ResultOf(ClubAttendReq()), Result::OK);
    EXPECT_NEAR((server->Now() - today).TotalDays(), 42 + day, 0.1);
  }
}

TEST_F(ServerClockTest, AccountsThatAnEarlierVersionHasLeftAheadGoOnFromThere) {
  app.clock.utc = today + TimeSpan::FromDays(40);
  Restart();
  EXPECT_TRUE(Enter()->AttendanceCheckRes->Reward);
  server->archive->DeleteParts("Server", 0);
  app.clock.utc = today;
  Restart();
  EXPECT_FALSE(Enter()->AttendanceCheckRes->Reward);
  app.clock.utc = today + TimeSpan::FromDays(1);
  EXPECT_TRUE(Enter()->AttendanceCheckRes->Reward);
}

// Odd seasons before the first, too, have a pass that is closed.
TEST_F(ServerClockTest, WhoLastPlayedInTheYear1970IsLetIn) {
  Behind([](LocalServer::Call& call) {
    *call.account->Kept<StoredPass>() = {.Season = -705, .Points = 25};
    call.account->Kept<StoredVisit>()->Day = DateTime::UnixEpoch();
  });
  const auto entry = Enter();
  ASSERT_TRUE(entry);
  EXPECT_EQ(std::ranges::count(entry->MailBoxListGetRes->Mails, MailTitle::SuperPassFreeReward,
                               [](const auto& mail) { return mail->MailTitle; }),
            3);
}

class ServersDaysTest : public LocalServerTest {
 protected:
  void BeginAnew() {
    server = nullptr;
    LocalFiles::Current().memory->clear();
    RestartServer();
  }
};

// Only what the computer's clock has never shown before has certainly passed. One that still stands behind on the next
// day is taken for right: whole weeks lie between the two then, and both show the same weekday.
TEST_F(ServersDaysTest, AClockThatIsPutRightInStepsCostsEightDaysAStepAtMostAndTheNextDayIsTheComputers) {
  const DateTime today = app.clock.utc;
  const struct {
    const char* story;
    std::vector<int> shown;  // By the computer's clock, in days from today.
    int day;                 // Of the server, in the end.
  } cases[] = {
      {"evening after evening", {1, 2, 3}, 3},
      {"weeks of absence", {1, 30}, 30},
      {"behind, and right", {-365, 0, 1}, 1},
      {"behind, and right in two steps", {-365, -180, 0}, 2},
      {"behind, and right in three steps", {-365, -240, -120, 0}, 6},
      {"always behind, evening after evening", {-365, -364, -363}, 1},
      {"always behind, and weeks of absence", {-365, -335, -334}, 2},
      {"set back each evening", {-364, -365, -366}, 0},
      {"ahead, and right", {40, 0, 1}, 43},
      {"ahead, right, and weeks of absence", {40, 0, 21}, 42},
      {"ahead, right, and months of absence", {40, 0, 90}, 90},
      {"ahead, right, and only at weekends", {40, 0, 1, 7, 8}, 50},
      {"ahead, later behind, and right", {365, 0, -365, 0, 1}, 372},
      {"ahead, later behind, and right in two steps", {365, -365, -180, 0}, 371},
  };
  for (const bool restarts : {false, true}) {
    for (const auto& each : cases) {
      SCOPED_TRACE(Format("{0}, {1}", each.story, restarts ? "between starts" : "while it runs"));
      app.clock.utc = today;
      server->archive->DeleteParts("Server", 0);
      RestartServer();
      server->clock.Note();
      DateTime latest = server->Now();
      for (const int day : each.shown) {
        app.clock.utc = today + TimeSpan::FromDays(day);
        if (restarts) RestartServer();
        server->clock.Note();
        EXPECT_GE(server->Now(), latest);
        latest = server->Now();
      }
      EXPECT_NEAR((server->Now() - today).TotalDays(), each.day, 0.1);

      for (int hour = 1; hour <= 24; ++hour) {
        app.clock.utc += TimeSpan::FromHours(1);
        server->Now();
      }
      const double weeksAhead = (server->Now() - app.clock.utc).TotalDays() / 7;
      EXPECT_NEAR(weeksAhead, std::round(weeksAhead), 0.01);
    }
  }
}

// As that of a computer that keeps local time for another system. It sleeps at night, and was perhaps weeks ahead once.
TEST_F(ServersDaysTest, AClockThatIsWrongAtEachStartUntilTheNetworkSetsItAddsNoWeeks) {
  const DateTime today = app.clock.utc;
  const auto startAt = [&](double day, double hoursAhead) {
    app.clock.utc = today + TimeSpan::FromDays(day) + TimeSpan::FromHours(hoursAhead);
    RestartServer();
    server->clock.Note();
    for (const int minute : {1, 30}) {
      app.clock.utc = today + TimeSpan::FromDays(day) + TimeSpan::FromMinutes(minute);
      server->clock.Note();
    }
  };
  for (const int weeksAhead : {0, 6}) {
    for (const double hoursAhead : {2, 9, 13, -5}) {
      SCOPED_TRACE(Format("{0} weeks, {1} hours", weeksAhead, hoursAhead));
      app.clock.utc = today;
      BeginAnew();
      startAt(0, weeksAhead * 7 * 24);
      for (int evening = 1; evening <= 14; ++evening) {
        for (const double later : {0.0, 0.1}) startAt(evening + later, hoursAhead);
        startAt(evening + 0.4, 0);
      }
      EXPECT_NEAR((server->Now() - app.clock.utc).TotalDays(), weeksAhead * 7, 2);
    }
  }
}

// Its battery is dead. Once it was set to a wrong month, or year.
TEST_F(ServersDaysTest, AClockThatIsBehindAtEachStartUntilTheNetworkSetsItTakesAndAddsNoDays) {
  const DateTime today = app.clock.utc;
  const auto showDay = [&](double day) {
    app.clock.utc = today + TimeSpan::FromDays(day);
    server->clock.Note();
  };
  for (const int daysAhead : {0, 42, 364}) {
    for (const int daysBehind : {10, 800, 20'000}) {
      SCOPED_TRACE(Format("{0} days ahead, then {1} behind", daysAhead, daysBehind));
      app.clock.utc = today;
      BeginAnew();
      showDay(daysAhead);
      showDay(0);
      for (int evening = 1; evening <= 14; ++evening) {
        for (const double later : {0.0, 0.1}) {
          showDay(evening + later);
          EXPECT_NEAR((server->Now() - app.clock.utc).TotalDays(), daysAhead, 0.1);
          app.clock.utc = today - TimeSpan::FromDays(daysBehind);
          RestartServer();
          server->clock.Note();
        }
      }
    }
  }
}

TEST_F(ServersDaysTest, DaysBeginAtFourInTheMorningWhereTheAccountsBeganWhereverTheyAreCarried) {
  const DateTime founding = app.clock.utc;
  for (const double hours : {-8.0, -3.5, 5.75, 13.0}) {
    SCOPED_TRACE(hours);
    app.clock.utc = founding;
    TimeSpan offset = app.clock.localOffset = TimeSpan::FromHours(hours);
    BeginAnew();
    Caller phone(server->GameUrl());
    const auto startAbroad = [&] {
      app.clock.localOffset = TimeSpan::FromHours(2);
      RestartServer();
      phone.SignIn();
    };
    const auto weekdayAt = [&](const char* time) {
      app.clock.utc = *ParseDateTime(time) - offset;
      return phone.Ask(LobbyEnterReq())->ShopGoodsListRes->DailyPackage->OpenWeek;
    };

    phone.SignIn();
    phone.Ask(UserDataLoadReq());
    startAbroad();
    EXPECT_EQ(weekdayAt("2027-01-09 03:59"), 5);
    EXPECT_EQ(weekdayAt("2027-01-09 04:00"), 6);

    offset = {};  // An earlier version has noted none.
    server->archive->DeleteParts("Server", 0);
    startAbroad();
    EXPECT_EQ(weekdayAt("2027-01-10 23:59"), 7);
    EXPECT_EQ(weekdayAt("2027-01-11"), 1);
  }
}

// By the clock on the wall, late and early in turn.
TEST_F(ServersDaysTest, EachEveningOfAYearBringsAGiftWhateverSummerTimeDoes) {
  constexpr int Evenings = 370;
  const char* before = getenv("TZ");
  const std::string machines = before ? before : "";
  Finally restore([&] {
    before ? setenv("TZ", machines.c_str(), true) : unsetenv("TZ");
    tzset();
  });
  for (const char* zone : {"EST5EDT,M3.2.0,M11.1.0", "GMT0BST,M3.5.0/1,M10.5.0", "CET-1CEST,M3.5.0,M10.5.0/3",
                           "NZST-12NZDT,M9.5.0,M4.1.0/3", "AEST-10AEDT,M10.1.0,M4.1.0/3", "IST-5:30"}) {
    SCOPED_TRACE(zone);
    setenv("TZ", zone, true);
    tzset();
    Caller phone(server->GameUrl());
    int gifts = 0;
    for (int evening = 1; evening <= Evenings; ++evening) {
      const int hour = evening % 2 ? 21 : 23;
      std::tm wall{.tm_min = hour == 23 ? 59 : 0, .tm_hour = hour, .tm_mday = evening, .tm_year = 127, .tm_isdst = -1};
      app.clock.utc = DateTime::FromUnixSeconds(mktime(&wall));
      app.clock.localOffset = TimeSpan::FromSeconds(wall.tm_gmtoff);
      if (evening == 1) {
        BeginAnew();
        phone.SignIn();
      }
      gifts += bool(phone.Ask(AttendanceCheckReq())->Reward);
    }
    EXPECT_EQ(gifts, Evenings);
  }
}

TEST_F(LocalServerTest, AFirstStartWithoutABatteryIsNoObstacle) {
  app.clock.utc = DateTime::UnixEpoch();
  Caller phone(server->GameUrl());
  phone.SignIn();
  MakeVeteran(*server, phone.suid);
  const auto shelf = [&] { return phone.Ask(LobbyEnterReq())->ShopGoodsListRes->MembershipList[0]; };
  EXPECT_EQ(phone.ResultOf(With(&ShopMembershipBuyReq::MembershipBasicId, shelf()->MembershipBasicId)), Result::OK);
  EXPECT_EQ(shelf()->Day, 1);
}

}  // namespace
