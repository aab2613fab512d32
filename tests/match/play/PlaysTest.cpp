#include "core/common/Shapes.h"
#include "engine/scene/Scenes.h"
#include "match/cameras/MainCamera.h"
#include "match/field/BallPark.h"
#include "match/field/StadiumFence.h"
#include "match/hud/DefenceUI.h"
#include "samples/match/Onlooker.h"
#include "tests/match/play/PlayTest.h"

namespace {

using PlaysTest = PlayTest;

// The first rise and speed at which a ball of that heading flies as wanted, whatever the tuning.
void BatSuchABall(int heading, int leastRise, const std::function<bool(const BallData&)>& wanted) {
  for (int rise = leastRise; rise < 45; ++rise) {
    for (float speed = 40; speed > 20; --speed) {
      BallInPlay().SetBall({BallLaunch::Kind::Batted, float(heading), float(rise), speed, {0, 0.75f, 0.5f}});
      if (wanted(TheFlight())) return Stage::BatBall(heading, rise, speed);
    }
  }
  Fail("No ball flies so");
}

struct Case {
  Stage::MatchSetUp before;
  const char* after;
};

TEST_F(PlaysTest, AWalkMovesOnlyThoseWhoAreForced) {
  const Case cases[] = {{{}, "1--, 0 out, 0 in, batter 2"},
                        {{.first = true, .third = true}, "198, 0 out, 0 in, batter 2"},
                        {{.second = true, .third = true}, "198, 0 out, 0 in, batter 2"},
                        {{.first = true, .second = true, .third = true}, "198, 0 out, 1 in, batter 2"}};
  for (const Case& walk : cases) {
    Enter(walk.before);
    TakePitches("bbbb");
    EXPECT_EQ(Situation(), walk.after);
  }
}

TEST_F(PlaysTest, AHitBatterIsGivenFirstBaseInTheSameWay) {
  Enter({.first = true, .second = true, .third = true});
  Onlooker::Attend()->excuses = true;
  InGame().HitByPitched();
  Stage::RunToNextTurn();
  EXPECT_EQ(Situation(), "198, 0 out, 1 in, batter 2");
}

TEST_F(PlaysTest, ThePlayBeginsHalfASecondAfterContactAndEachFlightPlaysOneFrameAStep) {
  Enter();
  GivenDraws(0.5f);
  Stage::BatBall(105, -5, 28);
  const BallData& flight = TheFlight();
  RunFrames(24);
  EXPECT_EQ(InGame().m_state, State::BatterView);
  EXPECT_EQ(flight.m_frame, 25);
  RunFrames();
  EXPECT_EQ(InGame().m_state, State::DefenseView);
  EXPECT_EQ(flight.m_frame, 11);

  // The throw is launched within a step, and must not get a second frame in it.
  ASSERT_TRUE(RunUntil([&] { return !flight.m_hitFlag; }));
  EXPECT_EQ(flight.m_frame, 1);
  RunFrames();
  EXPECT_EQ(flight.m_frame, 2);
}

TEST_F(PlaysTest, AHomeRunScoresTheRunnersAtTheFenceAndTheBatterAtThePlate) {
  Enter({.first = true, .third = true});
  Stage::BatBall(100, 33, 42);
  ASSERT_TRUE(RunUntil([] { return DefenceHud().HomerunUI->IsShown(); }));
  EXPECT_GE(TheFlight().m_frame, TheFlight().m_fenceOverFrame);
  EXPECT_EQ(Cameras().CurrentVirtualCamId, VirCamType::Effect_Homerun);
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 2);
  const Ref<SceneObject> greeter = InGame().GetBatterObject(2);
  EXPECT_LT(greeter->position.Length(), 3);
  EXPECT_TRUE(greeter->IsShown());
  Stage::RunToNextTurn();
  EXPECT_FALSE(greeter->IsShown());
  EXPECT_EQ(Situation(), "---, 0 out, 3 in, batter 2");
  EXPECT_FALSE(DefenceHud().HomerunUI->IsShown());
}

TEST_F(PlaysTest, TheStandsCheerAHitOnceEvenIfAHomeRunComesDownJustBehindTheWall) {
  constexpr int BeforeTheCeremony = 10;
  const auto cheers = [this] { return std::ranges::count(heard, "07_effect_batting_hit"); };
  Enter();
  PlayBall(104, 15, 32);
  EXPECT_EQ(cheers(), 1);
  BatSuchABall(110, 30, [](const BallData& ball) {
    return ball.LeavesInTheAir() && ball.m_boundFrame < ball.m_fenceOverFrame + BeforeTheCeremony;
  });
  Stage::RunToNextTurn();
  EXPECT_EQ(Runs(), 2);
  EXPECT_EQ(cheers(), 2);
}

TEST_F(PlaysTest, ABallThatBouncesOverTheWallIsWorthTwoBasesToAll) {
  Enter({.first = true, .second = true, .third = true});
  for (Vec3& post : Scenes::Current().FindAll<StadiumFence>().at(0)->nodes) post.y = 0.6f;
  BallPark::SetBallPark();
  BatSuchABall(47, 10, [](const BallData& ball) { return ball.m_ballCheckResult == FENCERELSULT::GroundRuleDouble; });
  Stage::RunToNextTurn();
  EXPECT_EQ(Situation(), "-19, 0 out, 2 in, batter 2");
}

TEST_F(PlaysTest, AFoulMovesNobodyAndIsNeverTheThirdStrike) {
  Enter({.first = true, .third = true});
  const struct {
    int heading, rise;
    float speed;
    int strikes;
  } fouls[] = {{25, -5, 28, 1}, {140, 35, 42, 2}, {265, 25, 25, 2}, {42, 8, 36, 2}};
  for (const auto& foul : fouls) {
    SCOPED_TRACE(foul.heading);
    Defence().StealRunner(FirstBase);
    PlayBall(foul.heading, foul.rise, foul.speed);
    EXPECT_EQ(Situation(), "9-8, 0 out, 0 in, batter 1");
    EXPECT_EQ(Count().m_strikeCount, foul.strikes);
  }
}

TEST_F(PlaysTest, ABagTurnsAGrounderByThreeDrawsAndTheFieldersGoAfterIt) {
  Enter();
  BatSuchABall(45, 0, [](const BallData& ball) {
    return ball.m_boundFrame < 50 && BallPark::CollisionBase(ball.m_position[ball.m_boundFrame]) == 1;
  });
  RunToThePlay();
  const BallData& flight = TheFlight();
  const float speed = flight.m_velocity[flight.m_boundFrame];
  Game().InitRandomValue({0, INT32_MAX / 2, INT32_MAX / 4 * 3, INT32_MAX / 2, INT32_MAX / 2, INT32_MAX / 2});
  ASSERT_TRUE(RunUntil([&] { return !flight.m_hitFlag; }));
  EXPECT_FALSE(flight.m_bFoulAngle);
  EXPECT_EQ(flight.m_startAngleY, flight.m_startHitAngleY + 5);
  EXPECT_EQ(flight.m_startAngleX, 45 + 20);
  EXPECT_FLOAT_EQ(flight.m_startV, speed * 0.45f);
  EXPECT_TRUE(RunUntil([] { return ThePlay().m_ballWho != DefencePosition::NONE; }, 10));
}

TEST_F(PlaysTest, TheCapEndsTheTopHalfAndALeadEndsTheMatchInTheBottom) {
  Enter({.first = true, .second = true, .third = true});
  Onlooker::Attend()->excuses = true;
  Game().MAX_SCORE = 3;
  PlayBall(100, 33, 42);
  EXPECT_EQ(Game().GetHomeAwayAttack(), HomeAway::Home);
  EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 3);

  Game().MAX_SCORE = 7;
  Count().m_score[Count().m_rotationCount - 1] = 3;
  PlayBall(100, 33, 42);
  EXPECT_EQ(InGame().m_state, State::GameResult);
  EXPECT_EQ(Count().m_winHomeAway, HomeAway::Home);
}

TEST_F(PlaysTest, TheCatcherMakesRoomForWhoeverScoresUnlessAThrowComes) {
  constexpr float Abreast = 0.75f, BesideThePlate = 0.6f;
  const struct {
    const char* play;
    Stage::MatchSetUp before;
    int angleX, angleY;
    float speed;
    bool isThrownHome;
  } cases[] = {{"a single", {.second = true}, 104, 15, 32, false},
               {"a double, with two to score", {.second = true, .third = true}, 108, 24, 37.5f, false},
               {"a third behind them", {.first = true, .second = true, .third = true}, 108, 24, 37.5f, true}};
  for (const auto& [play, before, angleX, angleY, speed, isThrownHome] : cases) {
    SCOPED_TRACE(play);
    Enter(before);
    Stage::BatBall(angleX, angleY, speed);
    GivenDraws(0.7f);
    RunToThePlay();
    const FieldPlayer& catcher = Fielders()[DefencePosition::C];
    bool hasTheThrow = false;
    float nearest = 10;
    while (InGame().m_state == State::DefenseView) {
      RunFrames();
      const Vec3 seen = catcher.model->position;
      if (!hasTheThrow && ThePlay().m_ballWho == catcher.part) {
        hasTheThrow = true;
        EXPECT_LT(Common::DistanceXZ(seen, catcher.pos), BesideThePlate);
      }
      for (const STRunner& runner : Runners().All()) {
        if (runner.currentBase == HomePlate && ThePlay().m_throwBase != HomePlate && !hasTheThrow)
          nearest = std::min(nearest, Common::DistanceXZ(seen, runner.model->position));
      }
    }
    EXPECT_EQ(hasTheThrow, isThrownHome);
    EXPECT_GT(nearest, Abreast);
    Stage::RunToNextTurn();
    for (const FieldPlayer& fielder : Fielders().All()) {
      if (!IsOfBattery(fielder.part)) EXPECT_LT(Common::DistanceXZ(fielder.model->position, fielder.pos), 0.1f);
    }
  }
}

TEST_F(PlaysTest, AThirdOutAtThePlateMovesTheOrderOnByOne) {
  Enter({.second = true, .outs = 2});
  TakePitches("sss");
  EXPECT_EQ(Game().GetHomeAwayAttack(), HomeAway::Home);
  EXPECT_EQ(Count().m_currentBatterIndex[HomeAway::Away], 1);
}

}  // namespace
