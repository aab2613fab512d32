/*
 * Plays hits and outs through a Simulation one result at a time and checks the runners, the text,
 * the score and the status that comes back. The fixture puts the player's own team on both sides
 * in Lesson mode, with the away side first at bat. ProcHitResult works on two stores, the runners
 * inside the Simulation and the score, outs and batting side in the global Game(), so a test
 * prepares both before the call. The last test needs no runners: it asks CalcSimulation directly,
 * with a rate table of its own.
 */
#include "match/Match.h"
#include "match/lesson/Simulation.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tests/support/GameTest.h"

namespace {

using enum Simulation::HitResult;
using Line = SysMessageType;
using Status = Simulation::Status;
using testing::ElementsAre;

class SimulationTest : public GameTest {
 protected:
  SimulationTest() {
    UserData& user = *UserData::Instance();
    user.LocalUserDataSet();
    Game().GameMode = GameMode::Lesson;
    Game().SetInnings(1, HomeAway::Away, BattleTeamData::Of(user), BattleTeamData::Of(user));
    Game().MAX_SCORE = 100;
  }

  void GivenRunners(std::initializer_list<int> bases) {
    // Adds to the runners already there. Orders count down from 8, so {SecondBase, FirstBase} puts
    // 8 on second and 7 on first, apart from the batters, who come up from 0.
    for (int order = 8; int base : bases) simulation.simulationRunners.push_back({base, base, order--});
  }
  // From 1, with the home side's lead.
  static void GivenInning(int inning, bool isBottom, int homeLead) {
    // Halves count from 0 and the odd ones are the home side's: the bottom of the ninth is 2 * 8 +
    // 1 = 17.
    Game().m_data.m_rotationCount = 2 * (inning - 1) + isBottom;
    Game().m_data.m_score = {};
    Game().m_data.m_score[homeLead < 0 ? 0 : 1] = std::abs(homeLead);
  }

  // Who stands on first, second and third, by batting order.
  std::vector<int> Bases() const {
    // An empty base reads as -1, because 0 is the first batter.
    return {simulation.GetRunner(FirstBase), simulation.GetRunner(SecondBase), simulation.GetRunner(ThirdBase)};
  }

  Simulation simulation;
};

TEST_F(SimulationTest, RunnersGoAsFarAsTheHit) {
  GivenRunners({SecondBase, FirstBase});
  EXPECT_EQ(simulation.ProcHitResult(H2b), Status::NextBatter);
  EXPECT_THAT(Bases(), ElementsAre(-1, 0, 7));
  EXPECT_THAT(simulation.texts,
              ElementsAre(TextOf(Line::PrivateLessons_Broadcast_Double), "The runner from 2B scores!"));

  // The single brings 7 home, the triple 0 and 1, the home run 2 and batter 3. With the run of the
  // double that makes 1 + 1 + 2 + 2 = 6.
  simulation.ProcHitResult(H1b);
  EXPECT_THAT(Bases(), ElementsAre(1, -1, 0));
  simulation.ProcHitResult(H3b);
  EXPECT_THAT(Bases(), ElementsAre(-1, -1, 2));
  EXPECT_THAT(simulation.texts, ElementsAre(TextOf(Line::PrivateLessons_Broadcast_Triple), "The runner from 3B scores!",
                                            "The runner from 1B scores!"));
  simulation.ProcHitResult(HR);
  EXPECT_THAT(Bases(), ElementsAre(-1, -1, -1));
  EXPECT_EQ(simulation.texts.back(), TextOf(Line::PrivateLessons_Broadcast_BatterHomeIn));
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 6);
  EXPECT_EQ(Game().GetNowHitterIndex(), 4);
}

TEST_F(SimulationTest, AFlyBringsTheRunnerHomeFromThirdUnlessItIsTheLastOut) {
  GivenRunners({ThirdBase, FirstBase});
  simulation.ProcHitResult(Fly);
  EXPECT_THAT(Bases(), ElementsAre(7, -1, -1));
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 1);

  simulation.ProcHitResult(K);
  // The fly and the strikeout have made two outs and 7 is still on first, so the next fly is the
  // third out and its run must not count.
  GivenRunners({ThirdBase});
  EXPECT_EQ(simulation.ProcHitResult(Fly), Status::AttackRotation);
  EXPECT_EQ(simulation.texts.back(), TextOf(Line::PrivateLessons_Broadcast_Change));
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 1);
  EXPECT_EQ(Game().GetHomeAwayAttack(), HomeAway::Home);
  EXPECT_THAT(Bases(), ElementsAre(-1, -1, -1));
}

TEST_F(SimulationTest, TheWinningRunIsTheLastUnlessItLeavesThePark) {
  for (const auto& [hit, runs] : {std::pair{H2b, 1}, {HR, 3}}) {
    GivenInning(9, true, 0);
    // GivenInning resets the score but not the runners, so those of the first case would score
    // again in the second.
    simulation.simulationRunners.clear();
    GivenRunners({ThirdBase, SecondBase});
    EXPECT_EQ(simulation.ProcHitResult(hit), Status::GameEnd);
    EXPECT_EQ(Game().GetTeamScore(HomeAway::Home), runs);
    EXPECT_EQ(simulation.texts.back(), TextOf(Line::PrivateLessons_Broadcast_End));
  }
}

TEST_F(SimulationTest, TheLastOutEndsTheMatchWithoutAChangeOfSides) {
  // The home side need not bat when it leads after the top of the ninth; after the bottom the
  // match ends even on a tie.
  for (const auto& [isBottom, homeLead] : {std::pair{false, 1}, {true, -1}, {true, 0}}) {
    GivenInning(9, isBottom, homeLead);
    Game().m_data.m_outCount = 2;
    EXPECT_EQ(simulation.ProcHitResult(GroundBall), Status::GameEnd);
    EXPECT_EQ(simulation.texts.back(), TextOf(Line::PrivateLessons_Broadcast_BatterRunnerOut));
  }
}

TEST_F(SimulationTest, ASideFarAheadTakesItEasy) {
  // Everybody hits, and nobody who is far ahead.
  GivenTable(
      "GameModifier",
      "Gmtype,SingleValue\nMaxScore_Basic,100\nSimulHitOut_Default,1\nSimulHitOut_1,40\nSimulHitOut_2,0\n"
      "SimulHitOut_Default_ColdRule,0\nSimulHomerunRate_Default,0\nSimulHomerunRate_1,200\nSimulHomerunRate_2,0\n"
      "SimulTripleRate_Default,0\nSimulTripleRate_1,200\nSimulTripleRate_2,0\nSimulDoubleRate_Default,1\n"
      "SimulDoubleRate_1,200\nSimulDoubleRate_2,0\nSimulStrikeOutRate_Default,0\nSimulStrikeOutRate_1,120\n"
      "SimulStrikeOutRate_2,0\nSimulGroundBallRate_Default,1\nSimulGroundBallRate_1,100\nSimulGroundBallRate_2,0");
  // The batting home side eases off from the fourth inning with a lead of 10 and from the sixth
  // with 7. The table leaves only doubles and ground balls, so the result shows which hit rate was
  // used.
  constexpr struct {
    int inning, lead;
    Simulation::HitResult result;
  } cases[] = {{6, 7, GroundBall}, {6, 6, H2b}, {5, 10, GroundBall}, {5, 9, H2b}, {4, 10, GroundBall}, {3, 20, H2b}};
  for (const auto& [inning, lead, result] : cases) {
    GivenInning(inning, true, lead);
    EXPECT_EQ(Simulation::CalcSimulation(), result) << inning << ", " << lead;
  }
}

}  // namespace
