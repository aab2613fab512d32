#include "match/fielding/CatchPlans.h"
#include "match/fielding/CatchStances.h"
#include "match/fielding/Catching.h"
#include "match/fielding/Ratings.h"
#include "tests/match/fielding/DefenceTest.h"

namespace {

class CatchPlansTest : public DefenceTest {
 protected:
  using Kind = FielderCatchingType;
  using Job = FielderJob;

  struct Place {
    DefencePosition part;
    float x, z;
  };
  // It keeps its height and speed, and goes straight out along that x.
  struct LevelBall {
    float x = 0, height = 0.1f, speed = 35;
    int boundFrame = 3, frames = 110;
  };

  // All others are out of the way.
  static void Set(const LevelBall& ball, const std::vector<Place>& places) {
    Thaw();
    for (FieldPlayer& fielder : Fielders().All()) fielder.pos = {0, 0, -200};
    for (const Place& place : places) Man(place.part).pos = {place.x, 0, place.z};
    BallData& flight = TheFlight();
    flight = {.m_frameTotal = ball.frames, .m_boundFrame = ball.boundFrame, .m_checkTotalFrame = ball.frames};
    flight.m_hitFlag = flight.m_bBallCreate = true;
    for (int frame = 0; frame <= ball.frames; ++frame) {
      flight.m_position[frame] = {ball.x, ball.height, ball.speed * StepSeconds * float(frame)};
      flight.m_velocity[frame] = ball.speed;
    }
  }

  static void Bat(float angleX, float angleY, float speed) {
    Thaw();
    BallInPlay().SetBall({BallLaunch::Kind::Batted, angleX, angleY, speed, {0, 0.75f, 0.5f}});
    BallInPlay().CreateBall(10, false);
    Fielders().SetHittingFielder();
  }
};

TEST_F(CatchPlansTest, TheFartherTheBallTheBolderTheCatch) {
  const LevelBall grounder, roller{.speed = 8, .frames = 400}, liner{.height = 2.4f, .boundFrame = 200};
  const LevelBall sinking{.height = 0.5f, .boundFrame = 110};
  const struct {
    const char* what;
    LevelBall ball;
    Place place;
    Job job;
    Kind kind;
  } cases[] = {
      {"a slow one", roller, {SS, -2, 39}, Job::NormalCatcher, Kind::GroundBallCatch_F},
      {"a hard one at him", grounder, {SS, -0.5f, 44}, Job::NormalCatcher, Kind::GroundBallCatch_F},
      {"a hard one to his side", grounder, {SS, -7.2f, 39}, Job::DynamicCatcher, Kind::GroundBallCatch_Run_L},
      {"to the other's", grounder, {B2, 7.2f, 39}, Job::DynamicCatcher, Kind::GroundBallCatch_Run_R},
      {"a step farther", grounder, {SS, -8.2f, 39}, Job::DivingCatcher, Kind::DivingCatch},
      {"through", grounder, {SS, -11, 39}, Job::NormalCatcher, Kind::GroundBallCatch_F},
      {"over his head", liner, {SS, -1, 39}, Job::SlidingCatcher, Kind::JumpCatch},
      {"sinking in the outfield", sinking, {CF, -12.8f, 60}, Job::SlidingCatcher, Kind::SlidingCatch},
  };
  Freeze();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    Set(each.ball, {each.place});
    Man(each.place.part).ani->m_data.m_bThrowLeftHand = false;
    Fielding::SetCatcher();
    ASSERT_EQ(Man(each.place.part).job, each.job);
    EXPECT_EQ(Play().PlanOf(each.job).type, each.kind);
    EXPECT_EQ(std::ranges::count_if(Fielding::CatcherJobs, Fielding::IsPlanLive), 1);
    EXPECT_EQ(Fielders().IsFlyOut(), each.ball.boundFrame > 3);
  }
}

TEST_F(CatchPlansTest, HisHandAndHisSkillsShapeTheCatch) {
  Freeze();
  Set({}, {{SS, -7.2f, 39}});
  Man(SS).ani->m_data.m_bThrowLeftHand = true;
  Fielding::SetCatcher();
  EXPECT_EQ(Play().m_dynamicCatch.type, Kind::GroundBallCatch_Run_R);

  Set({}, {{SS, -8.7f, 39}});
  Fielding::SetCatcher();
  EXPECT_FALSE(Play().m_divingCatch.Exists());
  Set({}, {{SS, -8.7f, 39}});
  GiveSkill(SS, 30255);
  Fielding::SetCatcher();
  EXPECT_EQ(Play().m_divingCatch.def, SS);
}

TEST_F(CatchPlansTest, TheMiddleInfielderCallsOffTheCornerManIfHeIsNotMuchLater) {
  const LevelBall roller{.x = 15, .speed = 8, .frames = 400};
  Freeze();
  Set(roller, {{B1, 15, 28}, {B2, 10, 30}});
  Fielding::SetCatcher();
  EXPECT_EQ(Play().m_normalCatch.def, B2);
  EXPECT_EQ(Man(B1).job, Job::None);

  Set(roller, {{B1, 15, 28}, {B2, 5, 42}});
  Fielding::SetCatcher();
  EXPECT_EQ(Play().m_normalCatch.def, B1);
}

TEST_F(CatchPlansTest, ABallThatDropsInIsFetchedByWhoeverIsThereFirst) {
  Freeze();
  Set({.x = 3, .boundFrame = 100, .frames = 130}, {{LF, -4, 95}, {CF, 35, 80}});
  Fielding::SetCatcher();
  EXPECT_EQ(Play().m_normalCatch.def, LF);
  EXPECT_LT(Play().m_normalCatch.cbFrame, 150);
  EXPECT_EQ(Man(CF).job, Job::BallFollower);
}

TEST_F(CatchPlansTest, ABallInTheGapIsCutOffAtAFullRunBeforeItRollsAway) {
  Freeze();
  Set({.x = 30, .speed = 14, .frames = 400}, {{CF, 4, 45}});
  Fielding::SetCatcher();
  const stCatchAniInfo& plan = Play().m_normalCatch;
  EXPECT_EQ(plan.def, CF);
  EXPECT_LT(plan.cbFrame, 240);
  EXPECT_TRUE(Fielding::IsRunningCatchAni(plan.type));
  EXPECT_NEAR(plan.runningSpeed, Pace, 0.01f);
}

TEST_F(CatchPlansTest, ADiveThatFailsIsBackedByTheNextPlanAndEachPlanDrawsOnce) {
  Freeze();
  Set({.frames = 160}, {{SS, -8.2f, 39}, {CF, 0, 90}, {LF, 6, 85}});
  Game().InitRandomValue({Highest, Lowest, Highest, Highest});
  Fielding::SetCatcher();
  EXPECT_EQ(DrawsMade(), 2u);
  EXPECT_TRUE(Play().m_normalCatch.bSuc);
  ASSERT_FALSE(Play().m_divingCatch.bSuc);
  EXPECT_EQ(Fielders().CheckCatchInfo().def, SS);

  // The ball goes by untouched.
  BallData& flight = TheFlight();
  flight.m_frame = Play().m_divingCatch.cbFrame + 1;
  constexpr int GettingUp = 30;
  Man(SS).waitFrame = GettingUp;
  Fielding::CatcherCatchProc_Catch(Play().m_divingCatch);
  EXPECT_EQ(DrawsMade(), 2u);
  EXPECT_TRUE(flight.m_hitFlag);
  EXPECT_EQ(Man(SS).waitFrame, GettingUp + Fielding::GetMissCatchDelayFrame(Man(SS)));
  EXPECT_EQ(Fielders().CheckCatchInfo().def, CF);
  EXPECT_EQ(std::ranges::count(Fielders().All(), Job::NormalCatcher, &FieldPlayer::job), 1) << "it would never end";
}

TEST_F(CatchPlansTest, ADroppedFlyGlancesOffAndIsNoOutWhenItIsPickedUp) {
  Freeze();
  Bat(90, 45, 29);
  ASSERT_TRUE(Fielders().IsFlyOut());
  stCatchAniInfo plan = Play().m_normalCatch;
  plan.bSuc = false;
  Man(CF).pos = plan.caPos;
  Man(LF).pos = plan.caPos;
  Draws(Highest);
  Fielding::CatcherCatchProc_Catch(plan);

  const BallData& flight = TheFlight();
  EXPECT_EQ(DrawsMade(), 2u);
  EXPECT_LT(Distance(flight.PositionAt(0), plan.cbPos), 0.01f);
  EXPECT_EQ(Play().m_normalCatch.def, LF);
  EXPECT_FALSE(Fielders().IsFlyOut());
}

TEST_F(CatchPlansTest, ADroppedFlyIsFairOrFoulWhereItWasTouchedWhereverItHops) {
  constexpr float Line = 20;
  constexpr int32_t OnItsWay = 0, Back = INT32_MAX / 2;
  Freeze();
  for (const bool isFoul : {false, true}) {
    Set({.x = Line, .height = 1, .boundFrame = 60}, {{LF, Line, Line}});
    BallData& flight = TheFlight();
    flight.m_bFoulAngle = true;
    const int touch = isFoul ? 28 : 29;
    ASSERT_EQ(flight.PositionAt(touch).z < Line, isFoul);
    Draws(isFoul ? OnItsWay : Back);
    Fielding::CatcherCatchProc_Catch({.def = LF, .type = Kind::NormalCatch, .cbFrame = touch, .bSuc = false});
    ASSERT_EQ(flight.PositionAt(flight.m_boundFrame).z > Line, isFoul);
    EXPECT_EQ(Play().m_bFoul, isFoul);
  }
}

TEST_F(CatchPlansTest, ABallThatWouldHopTheFenceIsInPlayOnlyIfItIsCutOff) {
  Freeze();
  BallData& flight = TheFlight();
  for (const bool inReach : {true, false}) {
    Set({.frames = 160}, {{CF, inReach ? 0.0f : 45.0f, 90}});
    flight.m_ballCheckResult = FENCERELSULT::GroundRuleDouble;
    Fielding::SetCatcher();
    EXPECT_EQ(flight.m_ballCheckResult, inReach ? FENCERELSULT::None : FENCERELSULT::GroundRuleDouble);
    EXPECT_EQ(Man(CF).job, inReach ? Job::NormalCatcher : Job::BallFollower);
  }

  // Nor does one that he drops get there.
  Set({.frames = 160}, {{CF, 0, 90}});
  flight.m_ballCheckResult = FENCERELSULT::GroundRuleDouble;
  Draws(Lowest);
  Fielding::SetCatcher();
  EXPECT_FALSE(Play().m_normalCatch.bSuc);
  EXPECT_EQ(flight.m_ballCheckResult, FENCERELSULT::None);
}

TEST_F(CatchPlansTest, ARollerIsFairOnlyIfItIsPickedUpBeforeItCrossesTheLine) {
  Freeze();
  BallData& flight = TheFlight();
  for (const float distance : {3.0f, 25.0f}) {
    Set({.speed = 4, .frames = 100}, {{P, 0, distance}});
    flight.m_bFoulAngle = true;
    flight.m_foulCheckFrame = flight.m_checkTotalFrame;
    Fielding::SetCatcher();
    EXPECT_EQ(flight.m_bFoulAngle, distance > 3);
  }
}

TEST_F(CatchPlansTest, ABadHopOffABaseDelaysEverybodyAndMakesOneNewPlan) {
  Freeze();
  Bat(105, -5, 28);
  for (FieldPlayer& fielder : Fielders().All()) fielder.waitFrame = 0;
  BallInPlay().SetBall({BallLaunch::Kind::Glancing, 20, 10, 6, {19, 0.1f, 19.4f}});
  Fielding::CatcherReset();
  EXPECT_EQ(Play().m_normalCatch.def, B1);
  EXPECT_NE(Man(SS).job, Job::NormalCatcher);
  EXPECT_EQ(Man(LF).waitFrame, 10);
}

TEST_F(CatchPlansTest, WhoeverIsBehindTheThrowBacksUpItsBase) {
  const struct {
    Vec3 from;
    int base;
    DefencePosition who;
    float behind;
  } cases[] = {{{-40, 0, 70}, ThirdBase, P, 12},   {{0, 0, 90}, SecondBase, P, 15}, {{50, 0, 50}, SecondBase, SS, 12},
               {{-50, 0, 50}, SecondBase, B2, 12}, {{5, 0, 2}, FirstBase, B2, 12},  {{22, 0, 50}, FirstBase, C, 25},
               {{0, 0, 90}, NoBase, NONE, 0}};
  Freeze();
  for (const auto& each : cases) {
    SCOPED_TRACE(Format("{0} at {1}", each.who, each.base));
    Thaw();
    Fielding::SetBaseCoverBackUpJob(each.from, each.base);
    for (const FieldPlayer& fielder : Fielders().All())
      EXPECT_EQ(fielder.job, fielder.part == each.who ? BackUpJob(each.base) : Job::None);
    if (each.who == NONE) continue;
    EXPECT_NEAR(Common::DistanceXZ(each.from, Play().m_baseBackUpPosition[each.base]),
                Common::DistanceXZ(each.from, Fielding::FielderBasePos(each.base)) + each.behind, 0.1f);
  }
}

TEST_F(CatchPlansTest, EveryBallThatStaysInTheParkIsPlannedForWithinAMansReachAndPace) {
  Freeze();
  const BallData& flight = TheFlight();
  for (int angleX = 20; angleX <= 160; angleX += 7) {
    for (int angleY = -21; angleY <= 75; angleY += 8) {
      for (int speed = 6; speed <= 41; speed += 7) {
        SCOPED_TRACE(Format("{0} {1} {2}", angleX, angleY, speed));
        Bat(float(angleX), float(angleY), float(speed));
        const stCatchAniInfo plan = Fielders().CheckCatchInfo();
        if (!plan.Exists()) EXPECT_TRUE(Fielding::LeavesThePark(flight));
        if (!plan.Exists() || plan.cbFrame > flight.m_foulCheckFrame) continue;
        EXPECT_LT(plan.cbPos.y, 2.9f);
        EXPECT_LT(Distance(plan.cbPos, flight.PositionAt(plan.cbFrame)), 0.01f);
        EXPECT_LT(plan.runningSpeed, 2 * Pace) << Format("{0} {1} at {2}", plan.def, plan.type, plan.cbFrame);
      }
    }
  }
}

TEST_F(CatchPlansTest, NoCatchIsPlannedWhereTheBallHasAlreadyBeen) {
  Freeze();
  Set({.height = 1, .speed = 5, .boundFrame = 100}, {{C, 0, 1}});
  Man(C).waitFrame = 4;
  TheFlight().m_frame = 11;
  Fielding::SetCatcher();
  EXPECT_EQ(Fielders().CheckCatchInfo().def, C);
}

TEST_F(CatchPlansTest, WhoIsFooledByAHopOffTheBagPullsUp) {
  Freeze();
  Bat(105, -2, 28);
  Fielding::PlayAnimRun(Man(CF), Pace);
  Fielding::CatcherReset();
  EXPECT_TRUE(Man(CF).ani->Plays(FielderAniType::Idle));
}

TEST_F(CatchPlansTest, AtTheWallHeAndTheBallThatHeDropsStayInThePark) {
  Freeze();
  Bat(90, 12, 48);
  const BallData& flight = TheFlight();
  ASSERT_EQ(flight.m_ballCheckResult, FENCERELSULT::FenceHit);
  const float wall = flight.PositionAt(flight.m_fenceHitFrame).z;
  stCatchAniInfo plan{.def = CF, .type = Kind::JumpCatch, .cbFrame = flight.m_fenceHitFrame};
  plan.cbPos = flight.PositionAt(plan.cbFrame);
  Fielding::SetCatchAniPos(plan, Man(CF).pos, 0);
  EXPECT_NEAR(plan.caPos.z, wall - 0.5f, 0.15f);

  Draws(Lowest);
  plan.type = Kind::NormalCatch;
  Fielding::CreateCatchMissBall(plan);
  EXPECT_LT(flight.PositionAt(flight.m_frameTotal).z, wall);
}

}  // namespace
