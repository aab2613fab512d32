#include "core/common/Shapes.h"
#include "engine/base/Format.h"
#include "match/fielding/Catching.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/ThrowChoice.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/BattleTeamData.h"
#include "samples/match/Onlooker.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/MatchTest.h"

namespace {

class BaseRunningTest : public MatchTest {
 protected:
  // No fielder errs, and no runner dives, with these draws.
  static void PlayCleanly(int angleX, int angleY, float speed) {
    Stage::BatBall(angleX, angleY, speed);
    Game().InitRandomValue({INT32_MAX / 10 * 9});
    Stage::RunToNextTurn();
  }

  static int Booked(int order, HITTER_RECORD kind) { return Game().GetMyTeam()->GetHitterData(order)->record[kind]; }
};

TEST(RunnerTimingTest, HeNeedsTheRestOfThisBaseAndAllOfTheNext) {
  App app;
  App::Enter in(app);
  STRunner runner{.waitFrame = 7, .m_speed = 0.125f, .currentBase = FirstBase};
  runner.pos = BaseRunning::GetRunnerDisPos(FirstBase, 5.01f);
  EXPECT_EQ(BaseRunning::GetRunArriveFrame(runner, FirstBase), 7 + 40);
  EXPECT_EQ(BaseRunning::GetRunArriveFrame(runner, ThirdBase) - BaseRunning::GetRunArriveFrame(runner, SecondBase),
            219);
}

TEST_F(BaseRunningTest, TheBatterRunsThroughFirstOnASingleAndRoundsItOnADouble) {
  const auto widest = [](int angleX, int angleY, float speed) {
    Enter();
    Stage::BatBall(angleX, angleY, speed);
    Game().InitRandomValue({INT32_MAX / 10 * 9});
    float outside = 0;  // Of the line from first to second.
    Stage::RunUntil("the play", [&] {
      for (const STRunner& runner : Runners().All()) outside = std::max(outside, runner.pos.x + runner.pos.z - 38.7f);
      return Stage::IsTurnOpen();
    });
    return outside;
  };
  EXPECT_GT(widest(90, 12, 29), 3);
  EXPECT_EQ(Bases(), "1--");
  EXPECT_EQ(Booked(0, HITTER_RECORD::H1B), 1);
  EXPECT_GT(widest(104, 22, 39), 0.5f);
  EXPECT_NE(Bases(), "1--");
  EXPECT_EQ(Booked(0, HITTER_RECORD::H2B) + Booked(0, HITTER_RECORD::H3B), 1);
}

TEST_F(BaseRunningTest, TheManOnThirdTagsUpOnADeepFlyAndStaysOnAPopUp) {
  Enter({.third = true});
  PlayCleanly(100, 70, 24);
  EXPECT_EQ(Bases(), "--3");
  PlayCleanly(90, 45, 32);
  EXPECT_EQ(Count().m_outCount, 2);
  EXPECT_EQ(Runs(), 1);
  EXPECT_EQ(Booked(1, HITTER_RECORD::RBI), 1);
  EXPECT_EQ(Booked(1, HITTER_RECORD::H1B), 0);
}

TEST_F(BaseRunningTest, NoRunCountsWhenAFlyIsTheThirdOut) {
  Enter({.third = true, .outs = 2});
  PlayCleanly(90, 60, 33);
  EXPECT_EQ(InGame().m_state, State::PitcherView);
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 0);
}

TEST_F(BaseRunningTest, OnlyAForceOrTheBattersOutBeforeFirstTakesBackTheRunAheadOfAThirdOut) {
  const struct {
    const char* who;
    int slot, currentBase, runs;
  } thirdOuts[] = {{"the man from first, past second", 1, SecondBase, 1},
                   {"the same, before second", 1, FirstBase, 0},
                   {"the batter, before first", 2, BattersBox, 0},
                   {"the same, past first", 2, FirstBase, 1}};
  for (const auto& [who, slot, currentBase, runs] : thirdOuts) {
    SCOPED_TRACE(who);
    Enter({.first = true, .third = true, .outs = 2});
    Onlooker::Attend()->excuses = true;
    Stage::BatBall(90, -5, 28);
    Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
    Runners()[0].currentBase = HomePlate;
    Runners()[0].deleteFlag = true;
    Runners()[slot].currentBase = currentBase;
    Fielders().AddOut(slot);
    Fielding::EndPlay();
    Stage::RunToNextTurn();
    EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), runs);
    EXPECT_EQ(Game().GetHomeAwayAttack(), HomeAway::Home);
  }
}

TEST_F(BaseRunningTest, HeGoesOnIfHeBeatsAnInfieldersThrowAndRisksMoreOnAnOutfielders) {
  Enter({.second = true});
  Stage::BatBall(90, -5, 28);
  Stage::RunUntil("the field", [] { return InGame().m_state == State::DefenseView; });
  STRunner& runner = Runners()[0];
  const struct {
    DefencePosition holder;
    int stepsAhead;
    bool goes;
  } cases[] = {{DefencePosition::SS, 10, true},
               {DefencePosition::SS, 0, false},
               {DefencePosition::LF, 0, true},
               {DefencePosition::LF, -10, false}};
  for (const auto& [holder, stepsAhead, goes] : cases) {
    ThePlay().m_ballWho = holder;
    runner.baseArriveRemindFrame = {-100, stepsAhead, 100, 100};
    Runners().SetTargetBase();
    EXPECT_EQ(runner.targetBase, goes ? ThirdBase : SecondBase) << ToText(holder) << " " << stepsAhead;
  }
}

TEST_F(BaseRunningTest, ARunThatWaitsOnAFlyCountsWhenItIsDropped) {
  Enter({.third = true, .outs = 2});
  Stage::BatBall(100, 80, 33);
  Stage::RunUntil("the batter", [] { return Runners().Count() == 2 && Runners().Last().currentBase == FirstBase; });
  ASSERT_TRUE(Fielders().IsFlyOut());
  EXPECT_EQ(Runners()[0].currentBase, HomePlate);
  EXPECT_EQ(Runs(), 0);

  Fielding::MissTheCatch(Fielders().CheckCatchInfo());
  RunSeconds(0.1f);
  EXPECT_EQ(Runs(), 1);
}

TEST_F(BaseRunningTest, AForceAtSecondIsNoHit) {
  Enter({.first = true});
  PlayCleanly(104, -6, 24);
  EXPECT_GE(Count().m_outCount, 1);
  EXPECT_EQ(Runners().GetRunnerBattingOrder(SecondBase), -1);
  EXPECT_EQ(Booked(0, HITTER_RECORD::H1B), 0);
}

TEST_F(BaseRunningTest, AStealEndsAsItsDrawSays) {
  for (const auto& [draw, bases] : {std::pair{INT32_MAX / 5, "-2-"}, {INT32_MAX / 100 * 99, "---"}}) {
    Enter({.first = true});
    Game().InitRandomValue({draw});
    Defence().StealRunner(FirstBase);
    TakePitches("s");
    EXPECT_EQ(Bases(), bases);
    EXPECT_EQ(Game().GetNowHitterIndex(), 0);
  }
}

// In percent.
int ChanceToSteal(STRunner& runner) {
  constexpr int PitchFrames = 25;
  runner.stealFlag = true;
  const auto paceAt = [&](int percent) {
    Game().InitRandomValue({INT32_MAX / 100 * percent});
    Runners().SetStealRunnerPos(PitchFrames);
    return runner.m_speed;
  };
  const float fast = paceAt(0);
  int chance = 1;
  while (chance < 100 && paceAt(chance) == fast) ++chance;
  return chance;
}

TEST_F(BaseRunningTest, SkillsChangeHisPaceAndHisChanceToSteal) {
  using enum SkillEffectType;
  Enter({.second = true});
  STRunner& runner = Runners()[0];
  const auto skill = Tables().skillTable.First();
  const auto applies = [&](SkillEffectType effect, float value) {
    GivenTable("SkillEffect",
               Format("SkillEffectId,SkillEffectTypeEnumId,Value\n{0},{1},{2}\n", skill->SkillEffectId, effect, value));
    runner.batter->applySkill = {New<InGameSkill>(InGameSkill{.skill = skill})};
    BaseRunning::SetRunnerSpeed(runner);
  };
  applies(SkEfBatter_Bf_RunnerSpeedUp_Ratio, 0);
  const float pace = runner.m_speed;
  applies(SkEfBatter_Df_RunnerSpeeddown_Ratio, 10);
  EXPECT_FLOAT_EQ(runner.m_speed, 0.9f * pace);

  applies(SkEfBatter_Bf_RunnerStealPerUp_Steal_Ratio, 0);
  ThePitch().pitchingArrive.arrivePos = InGame().strikeZone->strikeCenterPosition;
  const int chance = ChanceToSteal(runner);
  applies(SkEfBatter_Bf_RunnerStealPerUp_Steal_Ratio, 0.2f);
  EXPECT_GT(ChanceToSteal(runner), chance + 5);
}

TEST_F(BaseRunningTest, TheStoryOfAFinalNamesTheFirstToDriveInARun) {
  using Play = DefenceManager::Status;
  Enter({.third = true});
  Game().GameMode = GameMode::Pom;
  ThePitch().ballData = Tables().pitchingBallTable.First();
  const struct {
    Play play;
    bool isDoublePlay, isNamed;
  } cases[] = {{Play::Steal, false, false},
               {Play::Hitting, true, false},
               {Play::Hitting, false, true},
               {Play::BaseOnBalls, false, true}};
  for (const auto& [play, isDoublePlay, isNamed] : cases) {
    SCOPED_TRACE(ToText(play));
    int& named = UserData::Instance()->pieceOfMemoryData->pomInGame.firstScoreHitterBasicID = 0;
    Game().SetRunners(true, false, true);
    Defence().RunnerSetting();
    Runners().CreateRunner(BattersBox, Game().GetNowHitter(), true, Game().GetNowHitterIndex());
    Runners()[0].score = true;
    Runners()[0].currentBase = HomePlate;
    Runners()[1].outFlag = Runners()[2].outFlag = isDoublePlay;
    Defence().m_status = play;
    const int batter = Game().GetNowHitter()->basicId;
    Runners().RunnerRecordSetting();
    EXPECT_EQ(named, isNamed ? batter : 0);
  }
}

}  // namespace
