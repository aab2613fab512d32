/*
 * Counts games into the weekly league and the season's world and country rankings, then checks
 * places, promotion and the prizes at the end. Games are not played: results go straight into the
 * rankings in a transaction, and the answers are read through requests. The clock begins an hour
 * before both the week and the season end, so passing a single day closes both. Ends are told by
 * separate check requests, each of which reports its result once.
 */
#include "localserver/features/league/Rankings.h"
#include "localserver/features/league/Standings.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/league/RankingMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerRankingsTest : public SettledPlayerTest {
 protected:
  // In the last hour of a week and of a season, when the rivals have nearly all their points.
  ServerRankingsTest() {
    app.clock.utc = LocalServer::Period::At(LocalServer::Cycle::Season, app.clock.utc).End() - TimeSpan::FromHours(1);
  }

  // All games are counted in one transaction. The trophies are per game and may be negative for a
  // loss.
  void Play(WinLoseType outcome, int games, int trophiesEach = 0) {
    Behind([&](LocalServer::Call& call) {
      for (int game = 0; game < games; ++game) CountInRankings(call, outcome, trophiesEach);
    });
  }
  Ref<MyLeagueRankGetRes> Week() { return phone.Ask(MyLeagueRankGetReq()); }
  Ref<GlobalRankGetRes> World() { return phone.Ask(GlobalRankGetReq()); }
  int CountrysRank() { return phone.Ask(NationalRankGetReq())->MyRank; }
};

TEST_F(ServerRankingsTest, AWeekCountsWinsAndDrawsAndHasNoZoneBeyondTheFirstAndLastGrade) {
  struct Case {
    LeagueGrade grade;
    PromoteType whenLast, whenFirst;
  };
  // The lowest grade cannot demote, the highest cannot promote, and one in between does both.
  for (const Case& one : {Case{LeagueGrade::Bronze1, PromoteType::Stay, PromoteType::Promote},
                          Case{LeagueGrade::Gold2, PromoteType::Demote, PromoteType::Promote},
                          Case{LeagueGrade(15), PromoteType::Demote, PromoteType::Stay}}) {
    SCOPED_TRACE(ToText(one.grade));
    MyAccount()->Kept<LocalServer::Career>()->Grade = one.grade;
    // A new grade has its own table, so the player is unranked again in each round until a game is
    // counted.
    EXPECT_FALSE(Week()->MyRank);
    Play(WinLoseType::Lose, 1);
    // Even a lost game enters the player into the table, at the last place of 50.
    EXPECT_EQ(Week()->MyRank->Rank, 50);
    EXPECT_EQ(Week()->PromoteType, one.whenLast);

    Play(WinLoseType::Win, 21);
    Play(WinLoseType::Draw, 2);
    // Three points a win and one a draw: 21 * 3 + 2 * 1 = 65. The lost game adds nothing.
    EXPECT_EQ(Week()->MyRank->RankPoint, 65);
    EXPECT_EQ(Week()->MyRank->Rank, 1);
    EXPECT_EQ(Week()->PromoteType, one.whenFirst);
  }
}

TEST_F(ServerRankingsTest, ASeasonCountsTrophiesWonLiftsTheCountryAndEnds) {
  MyAccount()->Kept<LocalServer::Profile>()->Country = "IS";  // No rival's.
  EXPECT_EQ(World()->MyRank, 0);
  EXPECT_TRUE(World()->MyRanks.IsAbsent());
  EXPECT_EQ(CountrysRank(), 0);

  Play(WinLoseType::Win, 2, 40);
  Play(WinLoseType::Lose, 1, -30);
  Restart();
  const auto early = World();
  // Two wins of 40 make 80; the 30 trophies lost are not taken off. The player stands at place 5
  // of the ranks around it.
  EXPECT_EQ(early->MyRanks[5]->GlobalPoint, 80);
  EXPECT_EQ(early->MyRanks[5]->Suid, phone.suid);
  EXPECT_EQ(early->TopRanks.Count(), 50);
  EXPECT_NEAR(early->MyRank, 1200, 100);
  EXPECT_TRUE(Week()->MyRank->IsNationalPlayer);
  EXPECT_EQ(CountrysRank(), 26);  // Behind all of theirs.
  // The country is read at the time of asking, so the same points no longer make a national player
  // among the stronger rivals there.
  MyAccount()->Kept<LocalServer::Profile>()->Country = "US";
  EXPECT_FALSE(Week()->MyRank->IsNationalPlayer);

  // 100 wins of 300 add 30,000 points, enough to lead the world and to lift the country to first.
  Play(WinLoseType::Win, 100, 300);
  EXPECT_EQ(World()->MyRank, 1);
  EXPECT_EQ(CountrysRank(), 1);
  // The hour that was left is over, so a new week and season begin without this player.
  DaysPass(1);
  EXPECT_FALSE(Week()->MyRank);
  EXPECT_EQ(World()->MyRank, 0);
}

TEST_F(ServerRankingsTest, EachPrizeHasAPlaceThatWinsIt) {
  Behind([](LocalServer::Call& call) {
    const LocalServer::LeagueTable league(call, LeagueGrade::Bronze1, Current(call, LocalServer::Cycle::Week));
    std::set<int32_t> prizes;
    // Walks through every place of the table and gathers the different rewards; fewer than six
    // would mean that one of them cannot be won.
    for (const LocalServer::Placing& placing : league.ranking) prizes.insert(league.RewardIdOf(placing.rank));
    EXPECT_EQ(prizes.size(), 6);
  });
  const int countries = phone.Ask(NationalRankGetReq())->NationalRanks.Count();
  // The last reward begins at RankMin. If that were beyond the number of countries, no country
  // could reach it.
  EXPECT_LE(phone.Ask(NationalRankEndCheckReq())->Rewards.Last()->RankMin, countries);
}

// Also for who comes back after a month.
TEST_F(ServerRankingsTest, AWeeksAndASeasonsEndAreToldAndPaidOnce) {
  using LocalServer::Career;
  Behind([](LocalServer::Call& call) { call.account->Kept<Career>()->Grade = LeagueGrade::Silver1; });
  Play(WinLoseType::Win, 21, 150);
  Restart();
  EXPECT_EQ(Week()->MyRank->Rank, 1);
  // Five weeks go by unseen, yet the week and season that were played are still reported.
  DaysPass(35);

  const auto week = phone.Ask(MyLeagueEndCheckReq());
  EXPECT_TRUE(week->IsEnded);
  EXPECT_EQ(week->ResultRank, 1);
  // First place lifts the player one grade, and the answer gives the grade before and after.
  EXPECT_EQ(week->PreviousGrade, LeagueGrade::Silver1);
  EXPECT_EQ(week->ResultGrade, LeagueGrade::Silver2);
  EXPECT_EQ(week->MaxGrade, LeagueGrade::Silver2);
  EXPECT_EQ(week->Rewards[0]->Count, 120);
  EXPECT_EQ(week->Record->BestSuperRank.Find(LeagueGrade::Silver1), 1);
  EXPECT_EQ(phone.Ask(GlobalRankEndCheckReq())->ResultRank, 1);
  EXPECT_EQ(phone.Ask(NationalRankEndCheckReq())->ResultRank, 1);

  const int mails = phone.Ask(MailBoxListGetReq())->Mails.Count();
  // At least one mail for each of the three ends.
  EXPECT_GE(mails, 3);
  // After the restart all three checks say that nothing ended and the mails stay the same, so the
  // payment was remembered on disk.
  Restart();
  EXPECT_FALSE(phone.Ask(MyLeagueEndCheckReq())->IsEnded);
  EXPECT_FALSE(phone.Ask(GlobalRankEndCheckReq())->IsEnded);
  EXPECT_FALSE(phone.Ask(NationalRankEndCheckReq())->IsEnded);
  EXPECT_EQ(phone.Ask(MailBoxListGetReq())->Mails.Count(), mails);
  EXPECT_EQ(MyAccount()->Kept<Career>()->Grade, LeagueGrade::Silver2);
  // A week without a game has no result to tell.
  DaysPass(7);
  EXPECT_FALSE(phone.Ask(MyLeagueEndCheckReq())->IsEnded);
}

}  // namespace
