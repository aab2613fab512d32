/*
 * Checks the rules that the match keeps for itself: counts, batting order, innings, score, shared
 * random numbers and connection. The constructor sets up a match through BattleTeamSetting, and
 * the tests then feed it single events and read its counters. The manager is one shared instance,
 * so whatever a match leaves in it could reach the next one.
 */
#include "model/match/GameManager.h"
#include "model/team/BattleTeamData.h"
#include "protocol/records/Session.h"
#include "protocol/records/User.h"
#include "tests/model/Records.h"

namespace {

// The user is at home, in a server's match that begins with one out and the third batter.
class MatchStateTest : public LoadedAccountTest {
 protected:
  MatchStateTest() {
    auto side = [](int64_t suid) {
      Zez::UserSlimInfo info{.Suid = suid, .UniformId = 1, .BattleTeam = FirstNine()};
      // Both teams name their first batter so, but only the user's own team is to show it. The
      // opponent's card keeps its official name.
      info.BattleTeam->Batters[0]->Nickname = "Pet name";
      return info;
    };
    match->GameMode = GameMode::PVP;
    match->BattleTeamSetting(side(99), side(7),
                             {.Base2Runner = 2, .StartHitNum = 3, .StartOutCount = 1, .StartBallCount = 1});
  }

  const Ref<GameManager> match = GameManager::Instance();
  PlayData& data = match->m_data;
};

TEST_F(MatchStateTest, AServersMatchIsTheNinthInningAsItsOptionSays) {
  EXPECT_TRUE(match->IsMyDefence());
  // Innings count from 0, so 8 is the ninth. The options count from 1: batter 3 has index 2, and
  // runner 2 on second base is stored as 1, with -1 for an empty base.
  EXPECT_EQ(match->GetNowInning(), 8);
  EXPECT_EQ(match->GetNowHitter()->basicId, 100003);
  EXPECT_THAT((std::array{match->Runner1, match->Runner2, match->Runner3}), ElementsAre(-1, 1, -1));
  EXPECT_EQ(match->GetMyTeam()->GetHitterData(0)->name(), "Pet name");
  EXPECT_EQ(match->GetOpponentTeam()->GetHitterData(0)->name(), "Otis Pennywhistle");

  match->AddBall();
  match->AddOut();
  // A change of sides goes back to the counts of the options, one ball and one out, and not to
  // zero.
  match->AddRotation();
  EXPECT_EQ(data.m_ballCount, 1);
  EXPECT_EQ(data.m_outCount, 1);
}

TEST_F(MatchStateTest, ALaterMatchAloneStartsWithoutThoseOuts) {
  match->SetPlayTeam({}, {});
  match->AddRotation();
  EXPECT_EQ(data.m_outCount, 0);
}

TEST_F(MatchStateTest, AFoulIsNoThirdStrikeAndTheOrderGoesRound) {
  // The third foul leaves the count at 2. The two strikes after it bring it to 3, where it stops.
  for (int i = 0; i < 3; ++i) match->AddFoul();
  EXPECT_EQ(data.m_strikeCount, 2);
  for (int i = 0; i < 2; ++i) match->AddStrike();
  EXPECT_EQ(data.m_strikeCount, 3);

  // The order starts at index 2, and seven steps lead past index 8 back to 0. Each new batter
  // clears the strikes.
  for (int i = 0; i < 7; ++i) match->AddBatterIdx();
  EXPECT_EQ(match->GetNowHitterIndex(), 0);
  EXPECT_EQ(data.m_strikeCount, 0);
  EXPECT_EQ(match->GetAttackTeam()->GetHitterData(8)->record[HITTER_RECORD::PA], 1);
}

TEST_F(MatchStateTest, WhenAMatchEnds) {
  const struct {
    // Halves count from 0, so 16 and 17 are the ninth inning. The home side in front after half 16
    // need not bat, a run that puts it ahead in half 17 ends the match at once, and a tie ends
    // after that half.
    int half, away, home;
    bool afterRuns, afterHalf;
  } cases[] = {
      {16, 0, 1, false, true},  {16, 1, 1, false, false}, {17, 1, 2, true, true}, {17, 1, 1, false, true},
      {15, 0, 3, false, false}, {14, 9, 0, true, false},  {15, 0, 9, true, true},
  };
  match->MAX_SCORE = 7;
  for (auto [half, away, home, afterRuns, afterHalf] : cases) {
    SCOPED_TRACE(testing::Message() << "half " << half << ", " << away << ":" << home);
    data.m_rotationCount = half;
    data.m_score = {};
    match->SetAddScore(HomeAway::Away, away);
    match->SetAddScore(HomeAway::Home, home);
    EXPECT_EQ(match->GetTeamScore(HomeAway::Away), std::min(away, 7));
    // With a limit of 30 the full 9 runs can be read, so the cap of 7 is applied in reading and
    // not in storing.
    EXPECT_EQ(match->GetTeamScore(HomeAway::Home, 30), home);
    EXPECT_EQ(match->IsEndGameAddScore(), afterRuns);
    EXPECT_EQ(match->IsEndGameRotation(half + 1), afterHalf);
  }
}

TEST_F(MatchStateTest, TheSharedListGoesRoundAndAnEmptyOneIsReplaced) {
  // The numbers are scaled to the range that is asked for: 2147483646 gives its upper end, 0 its
  // lower end, and 1073741823, exactly half, gives 5000. The fourth call starts the list again.
  match->InitRandomValue({2147483646, 0, 1073741823});
  for (int expected : {10000, 0, 5000, 10000}) EXPECT_EQ(match->GetRandomValue(0, 10000), expected);
  EXPECT_EQ(match->GetRandomValue(4, 4), 4);
  match->InitRandomValue({});
  EXPECT_LE(match->GetRandomValue(0, 5), 5);
}

TEST_F(MatchStateTest, SixSilentSecondsAreAnUnstableConnection) {
  int told = 0;
  match->connectUpdate.AddObserver({Nobody, [&] { ++told; }});
  match->InitConnect();
  using enum GameManager::E_CONNECT;
  for (const auto& [seconds, state] : {std::pair{5.9, ALIVE}, {6.0, UNSTABLE}, {65.0, UNSTABLE}, {1.0, ALIVE}}) {
    match->CheckAliveTime({99, true, TimeSpan::FromSeconds(seconds)});
    // The other side's message with no time in it must not disturb the state that was just set.
    match->CheckAliveTime({7, false, {}});
    EXPECT_EQ(match->GetConnectState(), state) << seconds;
  }
  // Observers hear only of a change: to unstable at 6.0 and back to alive at 1.0. The 65 seconds
  // in between change nothing.
  EXPECT_EQ(told, 2);
}

}  // namespace
