/*
 * Plays through the weekend contest of consecutive wins by moving the clock and reporting game
 * results straight to the server. The fixture finds the end of the current week and starts three
 * hours before it, when the contest is open. Play reports a game, and Run and State read back over
 * the phone what the player would see. A league win has to come first, since survival games before
 * it do not count.
 */
#include "localserver/features/league/Survival.h"
#include "localserver/rules/Calendar.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

using LocalServer::SurvivalGame;

class ServerSurvivalTest : public SettledPlayerTest {
 protected:
  // Computed from the clock the base fixture starts with, because members are initialised before
  // the constructor body moves that clock.
  const DateTime monday = LocalServer::Period::At(LocalServer::Cycle::Week, app.clock.utc).End();

  ServerSurvivalTest() { SetTimeTo(monday - TimeSpan::FromHours(3)); }

  void SetTimeTo(DateTime time) { app.clock.utc = time; }
  // A game of ten minutes. False if the contest has ended meanwhile.
  bool Play(WinLoseType outcome) {
    // The start is kept before the clock moves on, since a game is judged by when it began as well
    // as by when it ended.
    const DateTime begun = app.clock.utc;
    app.clock.utc += TimeSpan::FromMinutes(10);
    bool goesOn = false;
    Behind([&](LocalServer::Call& call) { goesOn = CountInSurvival(call, begun, outcome) != SurvivalGame::TooLate; });
    return goesOn;
  }
  void Win(int games) {
    for (int game = 0; game < games; ++game) EXPECT_TRUE(Play(WinLoseType::Win));
  }
  Ref<SuperSurvivalInfo> Run() { return phone.Ask(SuperSurvivalInfoGetReq())->Info; }
  std::string State() {
    const auto run = Run();
    return Format("{0} of {1}{2}", run->CurrentContinuousWin, run->BestContinuousWin,
                  run->WinningBreak ? ", broken" : "");
  }
};

TEST_F(ServerSurvivalTest, ItBeginsForAPlayerAfterTheFirstWin) {
  Win(1);
  EXPECT_FALSE(Run()->EndRemainTime);
  EXPECT_EQ(Run()->StrikeCount, 0);
  // This game ends five minutes after the contest does, yet it is not too late, because the player
  // has not entered. The clock is then set back into the weekend for the league win that does
  // begin the contest.
  SetTimeTo(monday - TimeSpan::FromMinutes(5));
  EXPECT_TRUE(Play(WinLoseType::Win)) << "what has never begun does not end";
  SetTimeTo(monday - TimeSpan::FromHours(1));
  WinALeagueGame();
  EXPECT_EQ(State(), "0 of 0");
  EXPECT_NEAR(Run()->EndRemainTime->TotalSeconds(), 3600, 1);
  EXPECT_EQ(Run()->StrikeCount, 1);
}

TEST_F(ServerSurvivalTest, OnlyWhatBeginsAndEndsOnTheWeekendCounts) {
  WinALeagueGame();
  SetTimeTo(monday - TimeSpan::FromHours(48) - TimeSpan::FromMinutes(5));
  EXPECT_FALSE(Run()->EndRemainTime);
  EXPECT_NEAR(Run()->StartRemainTime->TotalSeconds(), 5 * 60, 1);
  EXPECT_TRUE(phone.Ask(SuperSurvivalRankGetReq())->TopRanks.empty());
  // Runs from five minutes before the opening to five minutes after it. It adds nothing to the run
  // but is not reported as too late, so Win accepts it.
  Win(1);
  EXPECT_EQ(State(), "0 of 0");
  EXPECT_FALSE(Run()->StartRemainTime);
  EXPECT_NEAR(Run()->EndRemainTime->TotalSeconds(), (48 * 60 - 5) * 60, 1);
  EXPECT_FALSE(phone.Ask(SuperSurvivalRankGetReq())->MyRank);
  Win(2);
  EXPECT_EQ(State(), "2 of 2");

  SetTimeTo(monday - TimeSpan::FromMinutes(5));
  EXPECT_FALSE(Play(WinLoseType::Win));
  EXPECT_EQ(State(), "0 of 0");
  // The finished contest has left the current state, which reads 0 of 0, but its best run of 2 is
  // still told here.
  EXPECT_EQ(phone.Ask(SuperSurvivalEndCheckReq())->ContinuousWinBest, 2);
}

TEST_F(ServerSurvivalTest, ALossBreaksTheRunUntilANewOneIsPaid) {
  const SuperSurvivalRetryReq retry;
  WinALeagueGame();
  Win(3);
  Play(WinLoseType::Draw);
  EXPECT_EQ(State(), "3 of 3");
  EXPECT_EQ(phone.ResultOf(retry), Result::InvalidTime);
  Play(WinLoseType::Lose);
  // A win after the loss is accepted without being counted, and the break outlasts a restart.
  Win(1);
  Restart();
  EXPECT_EQ(State(), "3 of 3, broken");

  MyAccount()->Wallet->FreeGem = 29;
  EXPECT_EQ(phone.ResultOf(retry), Result::SuperSurvivalRetryValueNotEnough);
  EXPECT_EQ(State(), "3 of 3, broken");
  // A new run costs 30 gems: 29 were too few, and 31 leave 1. Paying resets the current run and
  // keeps the best.
  MyAccount()->Wallet->FreeGem = 31;
  const DateTime before = app.clock.utc - TimeSpan::FromMinutes(1);
  EXPECT_EQ(phone.Ask(retry)->Money->AllGem(), 1);
  EXPECT_EQ(State(), "0 of 3");
  // Reports a loss whose game began a minute before the payment, so it belongs to the broken run
  // and must not touch the new one.
  Behind([&](LocalServer::Call& call) {
    EXPECT_EQ(CountInSurvival(call, before, WinLoseType::Lose), SurvivalGame::Apart);
  });
  EXPECT_EQ(State(), "0 of 3") << "a match left before the new run does not break it";
  Win(1);
  EXPECT_EQ(State(), "1 of 3");
}

TEST_F(ServerSurvivalTest, TheBestRunRanksAmongRivalsAndItsPrizeIsToldAndPaidOnce) {
  WinALeagueGame();
  Win(5);
  const auto ranking = phone.Ask(SuperSurvivalRankGetReq());
  EXPECT_EQ(ranking->TopRanks.Count(), 50);
  EXPECT_GE(ranking->TopRanks[0]->RankPoint, 12);
  EXPECT_EQ(ranking->MyRank->RankPoint, 5);
  EXPECT_GT(ranking->MyRankPer, 20);
  EXPECT_LT(ranking->MyRankPer, 70);
  // The fifteen games take 150 minutes, which fits into the three hours before the contest ends.
  Win(10);
  EXPECT_EQ(phone.Ask(SuperSurvivalRankGetReq())->TopRanks[0]->Suid, phone.suid);

  const auto mails = [&] { return phone.Ask(MailBoxListGetReq())->Mails.Count(); };
  const int before = mails();
  DaysPass(30);
  const auto end = phone.Ask(SuperSurvivalEndCheckReq());
  EXPECT_TRUE(end->IsEnded);
  EXPECT_EQ(end->Rank, 1);
  EXPECT_EQ(end->ContinuousWinBest, 15);
  EXPECT_EQ(end->RewardItems[0]->Count, 150);
  EXPECT_EQ(mails(), before + 2);
  Restart();
  DaysPass(7);
  // The end is announced a single time, and neither the restart nor another week adds a mail.
  EXPECT_FALSE(phone.Ask(SuperSurvivalEndCheckReq())->IsEnded);
  EXPECT_EQ(mails(), before + 2);
}

}  // namespace
