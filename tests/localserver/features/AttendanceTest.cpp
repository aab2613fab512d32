/*
 * Claims the weekly attendance reward, the long-term calendar and the daily pick of a card through
 * a signed-in phone, and compares what is paid with what was promised. Checking in is also what
 * collects the day's reward, so a second check on the same day comes back without one. Tests move
 * time with DaysPass or the clock and restart the server to see that claims are remembered. Behind
 * writes to the account directly where a state would otherwise have to be played for, such as the
 * first league game that opens the daily pick.
 */
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/WorldLeagues.h"
#include "protocol/economy/LongTermAttendanceMessages.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "protocol/player/LobbyMessages.h"
#include "protocol/player/TeamSettingMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerAttendanceTest : public SettledPlayerTest {
 protected:
  Ref<AttendanceCheckRes> CheckIn() { return phone.Ask(AttendanceCheckReq()); }
  Ref<LongTermAttendanceCheckRes> CheckCalendar() { return phone.Ask(LongTermAttendanceCheckReq()); }
  Result GiveUp() { return phone.ResultOf(LongTermAttendanceResetReq()); }

  Ref<DailyPickSelectRes> Pick(PlayerType type, int card, bool afterAdvert = false) {
    DailyPickSelectReq request;
    request.PlayerType = type;
    request.BasicId = card;
    request.IsAd = afterAdvert;
    return phone.Ask(request);
  }

  // Records one lost game directly, as a single game of any outcome is enough to open the daily
  // pick.
  void PlayALeagueGame() {
    Behind([](LocalServer::Call& call) { call.account->Kept<LocalServer::LeagueStanding>()->Record->Lose = 1; });
  }

  // As "Gold 0 x5;".
  static std::string Paid(const Ref<RewardData>& reward) {
    // Writes plain items first and stored ones after them, in the form that Shown gives to a slot,
    // so the two can be compared as text. The reward must not be null, which it is on a day
    // already paid.
    std::string told;
    for (const auto& item : reward->Items) told += Format("{0} {1} x{2};", item->Type, item->BasicId, item->Count);
    for (const auto& entry : reward->StorageItems) {
      told += Format("{0} {1} x{2};", entry->Item->Type, entry->Item->BasicId, entry->Item->Count);
    }
    return told;
  }
  static std::string Shown(const AttendanceReward& day) {
    return Format("{0} {1} x{2};", day.ItemType, day.BasicId, day.Count);
  }
};

TEST_F(ServerAttendanceTest, EachDayPaysWhatItsSlotShowsAndTheWelcomeWeekComesOnce) {
  // The welcome week is level 1 and never returns; after it levels 2 and 3 take turns.
  for (const int level : {1, 2, 3, 2}) {
    for (int day = 1; day <= 7; ++day) {
      const auto check = CheckIn();
      ASSERT_EQ(check->Level, level);
      ASSERT_EQ(check->Days, day);
      EXPECT_EQ(check->AttendanceRewards.size(), level == 1 ? 7 : 21);
      // From level 2 on the list holds both later weeks behind the first, so level 3 on day 2 is
      // slot 2 * 7 + 2 - 1 = 15.
      EXPECT_EQ(Paid(check->Reward), Shown(*check->AttendanceRewards[(level - 1) * 7 + day - 1]));
      EXPECT_EQ(check->RewardBoxesInfo->CurrentAttendance, level == 1 ? day : 7);
      // Leaves gaps of one to three days, which must neither skip a slot nor start the week again.
      DaysPass(day % 3 + 1);
    }
  }
}

TEST_F(ServerAttendanceTest, ADayPaysOnceWhateverTheServerAndItsClockDo) {
  EXPECT_TRUE(CheckIn()->Reward);
  EXPECT_TRUE(CheckCalendar()->Reward);
  Restart();
  // The clock stands still, goes back three days and returns to where it was. No new day begins in
  // any of these, so nothing is paid.
  for (const int days : {0, -3, 3}) {
    DaysPass(days);
    EXPECT_FALSE(CheckIn()->Reward);
    EXPECT_FALSE(CheckCalendar()->Reward);
    EXPECT_EQ(CheckCalendar()->Days, 1);
  }
  // RemainTime has to lead exactly into the next day.
  app.clock.utc += CheckIn()->RemainTime;
  EXPECT_EQ(CheckIn()->Days, 2);
}

TEST_F(ServerAttendanceTest, TheDailyPickGoesToOneCardOfTheLineUpOrAbroadFromTheFirstLeagueGameOn) {
  EXPECT_FALSE(CheckIn()->IsDailyPickAble);
  EXPECT_EQ(Pick(PlayerType::Batter, 100051)->Result, Result::InvalidTime);
  PlayALeagueGame();
  EXPECT_EQ(Pick(PlayerType::Batter, 100060)->Result, Result::PlayerNotOwned);
  EXPECT_EQ(Pick(PlayerType::Batter, 200001)->Result, Result::DailyPickWrongPlayerType);
  EXPECT_EQ(Pick(PlayerType::Batter, 100003)->Result, Result::InvalidParameter);  // On the bench.
  // None of the refused picks may have used up the pick of the day.
  EXPECT_TRUE(CheckIn()->IsDailyPickAble);

  const int gauge = Tables().playerXpTable.GetMaxXP(+Zez::Rarity::Normal);
  const auto picked = Pick(PlayerType::Pitcher, 200004, true);
  // The XP may fill several gauges, each of which adds one to the card's count. With a count of 3
  // and 5 XP left over, two gauges and 5 XP were given.
  EXPECT_EQ((picked->TotalPlayerCount - 1) * gauge + picked->TotalXp, CheckIn()->DailyPickAdXp);
  Restart();
  EXPECT_FALSE(CheckIn()->IsDailyPickAble);
  EXPECT_EQ(Pick(PlayerType::Batter, 100051)->Result, Result::DailyPickAlreadyPicked);
  DaysPass(1);
  EXPECT_EQ(Pick(PlayerType::Batter, 100051)->TotalXp, CheckIn()->DailyPickXp);

  DaysPass(1);
  // Card 100003 was refused on the bench. Once it is on a running tour abroad, it may be picked.
  Behind([](LocalServer::Call& call) {
    const auto league = New<LocalServer::LeagueAbroad>();
    league->Running = New<LocalServer::Tour>(LocalServer::Tour{.Players = {100003}});
    call.account->Kept<LocalServer::Travels>()->Leagues = {league};
  });
  EXPECT_EQ(Pick(PlayerType::Batter, 100003)->Result, Result::OK);
}

TEST_F(ServerAttendanceTest, OnDaysOfAnEventThePickGivesTheRaisedXpThatItPromises) {
  PlayALeagueGame();
  const auto usual = CheckIn();
  EXPECT_EQ(usual->DailyPickRate, 1);
  Await(LocalServer::Events().DailyPick);
  const auto raised = CheckIn();
  EXPECT_GT(raised->DailyPickRate, 1);
  EXPECT_EQ(raised->DailyPickAdXp, usual->DailyPickAdXp * raised->DailyPickRate);
  EXPECT_EQ(Pick(PlayerType::Batter, 100051)->TotalXp, raised->DailyPickXp);
}

TEST_F(ServerAttendanceTest, TheCalendarPaysItsLastPrizeOnceAndThenGivesWayToTheNext) {
  for (int day = 1; day <= 28; ++day, DaysPass(1)) {
    // The loop still advances the clock on these two days, so they are really missed and not just
    // unchecked.
    if (day == 2 || day == 3) continue;
    const auto check = CheckCalendar();
    ASSERT_EQ(check->Days, day);
    // With two days missed, day 23 is the 21st check, and that one brings the last prize on top of
    // the slot's own.
    const char* last = day == 23 ? "RewardCardSelection 1 x1;" : "";
    EXPECT_EQ(Paid(check->Reward), Shown(*check->AttendanceRewards[day - 1]) + last);
    EXPECT_FALSE(check->AttendanceRewards[1]->IsChecked);
    // Counts the whole days left after today. The tiny deduction keeps a full 28 days on day 1
    // from being read as 28 where 27 is expected.
    EXPECT_EQ(int(check->RemainTime.TotalDays() - 1e-6), 28 - day);
    EXPECT_EQ(GiveUp(), Result::InvalidTime);
  }
  Restart();
  const auto next = CheckCalendar();
  EXPECT_EQ(next->BasicId, 2);
  EXPECT_EQ(next->Days, 1);
}

TEST_F(ServerAttendanceTest, AFailedCalendarCanBeGivenUpAndBeginsAgainTheNextDay) {
  EXPECT_EQ(GiveUp(), Result::InvalidTime);
  CheckCalendar();
  DaysPass(8);
  CheckCalendar();
  EXPECT_EQ(GiveUp(), Result::InvalidTime);  // Seven may be missed.
  // This is day 11 with checks on days 1, 9 and 11 only. Eight days are missed now, one more than
  // allowed, so the calendar can be given up.
  DaysPass(2);
  CheckCalendar();
  EXPECT_EQ(GiveUp(), Result::OK);
  EXPECT_EQ(CheckCalendar()->Days, 0);
  EXPECT_FALSE(CheckCalendar()->Reward);

  for (const int days : {1, 400}) {
    // The calendar begins again at its first day, both on the day after it was given up and when
    // it has lapsed during a long absence. Just one slot is ticked, so no old ticks are carried
    // over.
    DaysPass(days);
    const auto again = CheckCalendar();
    EXPECT_EQ(again->BasicId, 1);
    EXPECT_EQ(again->Days, 1);
    EXPECT_EQ(std::ranges::count(again->AttendanceRewards, true, &AttendanceReward::IsChecked), 1);
  }
}

}  // namespace
