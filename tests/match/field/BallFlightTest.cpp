#include <set>

#include "core/common/Maths.h"
#include "core/common/Shapes.h"
#include "engine/base/Format.h"
#include "engine/base/Records.h"
#include "engine/world/Model.h"
#include "match/field/BallFlight.h"
#include "tables/match/StadiumTables.h"
#include "tests/support/GameTest.h"
#include "tests/support/LongRun.h"

namespace {

using enum BallLaunch::Kind;
using enum FENCERELSULT;

// 117 m to centre, 98 m to the poles, and 3 m high.
const std::vector<Vec3> Park{{-69.3f, 3, 69.3f}, {-40, 3, 105},   {-10, 3, 117},     {10, 3, 117},   {40, 3, 105},
                             {69.3f, 3, 69.3f},  {55, 1.4f, 32},  {20, 1.4f, -12},   {4, 1.4f, -16}, {-4, 1.4f, -16},
                             {-20, 1.4f, -12},   {-55, 1.4f, 32}, {-69.3f, 3, 69.3f}};
constexpr Vec3 Contact{0, 0.75f, 0.5f};

BallData FlightOf(const BallLaunch& launch, const BallFlight::Conditions& conditions = {.fence = Park}) {
  BallData flight;
  BallFlight::Compute(flight, launch, conditions);
  return flight;
}

BallData Hit(float heading, float rise, float speed) { return FlightOf({Batted, heading, rise, speed, Contact}); }

TEST(BallFlightTest, AFlyFollowsItsParabolaAFrameLate) {
  const BallData flight = FlightOf({Batted, 60, 45, 24.5f, {}});
  EXPECT_EQ(flight.m_position[1], flight.m_position[0]);
  EXPECT_EQ(flight.m_boundFrame, 178);  // 3.54 s in the air.
  EXPECT_NEAR(flight.m_distance, 61.25f, 0.01f);
  EXPECT_NEAR(flight.m_position[178].x, 61.25f / 2, 0.01f);
  EXPECT_EQ(flight.m_position[178].y, 0);
}

TEST(BallFlightTest, ABallHitBeyondTheVerticalFliesBackward) {
  EXPECT_EQ(Hit(80, 100, 15).m_position, Hit(260, 80, 15).m_position);
}

TEST(BallFlightTest, TheFenceAndTheLinesMakeTheCall) {
  const struct {
    const char* what;
    BallLaunch launch;
    FENCERELSULT result;
    bool foul;
  } cases[] = {{"a home run", {Batted, 90, 35, 40, Contact}, HomeRun, false},
               {"just inside the pole", {Batted, 134, 35, 40, Contact}, HomeRun, false},
               {"just outside it", {Batted, 136, 35, 40, Contact}, FoulOver, true},
               {"off the wall", {Batted, 90, 20, 42.5f, Contact}, FenceHit, false},
               {"off the wall in foul ground", {Batted, 41, 15, 40, Contact}, FenceHit, true},
               {"a blooper", {Batted, 70, 50, 20, Contact}, None, false},
               {"a blooper outside the line", {Batted, 43, 50, 20, Contact}, None, true},
               {"a bunt that rolls foul", {Batted, 38, -20, 12, {0, 0.75f, 1}}, None, true},
               {"a bunt that stops in time", {Batted, 43, -20, 5, {0, 0.75f, 1}}, None, false},
               {"fair behind the bag, and then out of the lines", {Batted, 44, 12, 26, {0, 0.75f, 1.5f}}, None, false},
               {"a grounder over the bag, and then out", {Batted, 43.5f, -5, 36, {0, 0.75f, 1.5f}}, None, false}};
  for (const auto& ball : cases) {
    SCOPED_TRACE(ball.what);
    const BallData flight = FlightOf(ball.launch);
    EXPECT_EQ(flight.m_ballCheckResult, ball.result);
    EXPECT_EQ(flight.m_bFoulAngle, ball.foul);
    const int settled = flight.m_fenceOverFrame != BallData::Never ? flight.m_fenceOverFrame
                        : ball.foul                                ? flight.m_foulCheckFrame
                                                                   : flight.m_frameTotal;
    EXPECT_EQ(flight.m_checkTotalFrame, settled);
  }
}

TEST(BallFlightTest, OverALowWallOnTheBounceIsAGroundRuleDouble) {
  std::vector<Vec3> low = Park;
  for (Vec3& post : low) post.y = 0.6f;
  const BallData flight = FlightOf({Batted, 90, 40, 33, Contact}, {.fence = low});
  EXPECT_EQ(flight.m_ballCheckResult, GroundRuleDouble);
  EXPECT_LT(flight.m_boundFrame, flight.m_fenceOverFrame);
  EXPECT_EQ(flight.m_checkTotalFrame, flight.m_fenceOverFrame);
}

TEST(BallFlightTest, AFoulDatesFromItsFirstBounceOnlyIfThatWasOutside) {
  const BallData outside = Hit(20, -10, 15);
  EXPECT_EQ(outside.m_foulCheckFrame, outside.m_boundFrame);
  const BallData inside = FlightOf({Batted, 38, -20, 12, {0, 0.75f, 1}});
  const Vec3 called = inside.m_position[inside.m_foulCheckFrame],
             before = inside.m_position[inside.m_foulCheckFrame - 1];
  EXPECT_GT(called.x, called.z);
  EXPECT_LE(before.x, before.z);
}

TEST(BallFlightTest, TheFirstBounceTakesMoreFromASteepBall) {
  const struct {
    BallLaunch::Kind kind;
    float rise, nearDistance, kept;
  } cases[] = {{Batted, 3, 0, 0.78f},          {Batted, 15, 0, 0.78f * 0.8236f},
               {Batted, 28, 0, 0.78f * 0.6f},  {Batted, 45, 0, 0.4f},
               {Batted, -45, 0, 0.78f * 0.8f}, {Thrown, 45, 0, 0.78f * 0.8f},
               {Batted, -45, 5, 0.72f},        {Batted, 3, 5, 0.78f}};
  for (const auto& bounce : cases) {
    SCOPED_TRACE(Format("{0} degrees", bounce.rise));
    const BallData flight = FlightOf({bounce.kind, 70, bounce.rise, 20, Contact},
                                     {.nearBounce = 0.9f, .nearDistance = bounce.nearDistance});
    EXPECT_NEAR(flight.m_velocity[flight.m_boundFrame] / 20, bounce.kept, 0.001f);
    EXPECT_EQ(flight.nearBound, bounce.kept == 0.72f);
  }
}

TEST(BallFlightTest, ARollingBallSlowsEverMoreRarelyAndAGlancingOneSoon) {
  const auto framesBetweenLosses = [](BallLaunch::Kind kind) {
    const BallData flight = FlightOf({kind, 70, 0, 6, {0, 0.01f, 0}});
    std::vector<int> gaps;
    for (int frame = flight.m_boundFrame + 1, last = flight.m_boundFrame; frame <= flight.m_frameTotal; ++frame) {
      if (flight.m_velocity[frame] < flight.m_velocity[frame - 1]) gaps.push_back(frame - std::exchange(last, frame));
    }
    return gaps;
  };
  EXPECT_THAT(framesBetweenLosses(Thrown), testing::ElementsAre(16, 18, 20, 23, 26));
  EXPECT_THAT(framesBetweenLosses(Glancing), testing::ElementsAre(8, 6, 6, 6, 6));
}

TEST(BallFlightTest, AThrowKeepsTheCallOnTheBattedBallUnlessItHitsTheWall) {
  BallData flight = Hit(43, 50, 20);
  BallFlight::Compute(flight, {Thrown, 90, 40, 10, {0, 2, 40}}, {.fence = Park});
  EXPECT_TRUE(flight.m_bFoulAngle);
  EXPECT_EQ(flight.m_startHitAngleX, 43);
  EXPECT_EQ(flight.m_ballCheckResult, None);
  EXPECT_EQ(flight.m_fenceOverFrame, BallData::Never);
  BallFlight::Compute(flight, {Thrown, 90, 2, 30, {0, 2, 110}}, {.fence = Park});
  EXPECT_EQ(flight.m_ballCheckResult, FenceHit);
}

TEST(BallFlightTest, AWallThatIsTooLowForAThrowSendsItBackAllTheSame) {
  for (const BallLaunch& wild : {BallLaunch{Thrown, 0, 12, 27, {30, 2, 40}}, {Glancing, 340, 40, 17, {30, 1, 40}}}) {
    const BallData flight = FlightOf(wild, {.fence = Park, .laterBounce = 0.74f, .fenceBounce = 0.35f});
    EXPECT_EQ(flight.m_ballCheckResult, FenceHit);
    EXPECT_LT(flight.m_position[flight.m_fenceHitFrame].y, 3);
    EXPECT_TRUE(Common::PolygonInsidePointCheckerXZ(flight.m_position[flight.m_frameTotal], Park));
  }
}

TEST(BallFlightTest, TheWallTurnsABallLikeAMirrorAndSendsItBack) {
  for (const auto& [heading, rebound] : {std::pair{92, 268}, {78, 240}, {102, 300}}) {
    SCOPED_TRACE(heading);
    const BallData flight = FlightOf({Batted, float(heading), 20, 42, Contact},
                                     {.fence = Park, .laterBounce = 0.74f, .fenceBounce = 0.35f});
    ASSERT_LT(flight.m_fenceHitFrame, flight.m_frameTotal);
    const Vec3 wall = flight.m_position[flight.m_fenceHitFrame], rest = flight.m_position[flight.m_frameTotal];
    EXPECT_GT(Common::DistanceXZ(wall, rest), 4);
    EXPECT_FLOAT_EQ(flight.m_velocity[flight.m_fenceHitFrame], 0.35f * flight.m_velocity[flight.m_fenceHitFrame - 1]);
    EXPECT_NEAR(Common::Modulus(Common::Angle(rest.x - wall.x, rest.z - wall.z), 360), float(rebound), 3);
  }
}

using StadiumFlightsTest = GameTest;

TEST_F(StadiumFlightsTest, NoBallGetsThroughAWallAndNoneThatIsHitBetweenTheLinesIsFoul) {
  constexpr float Leeway = 0.5f;
  std::set<std::string> stadiums;
  for (const auto& row : Tables().stadiumResourceTable.All()) stadiums.emplace(row->StadiumResourceName);
  for (const std::string& stadium : stadiums) {
    const std::vector<Vec3>& fence = Model::Named(stadium)->paths.at("Fence");
    for (int ball : Runs(60, 20000)) {
      const int heading = ball % 2 ? 46 + ball * 7 % 89 : ball * 37 % 360;
      const BallLaunch launch{Batted, float(heading), float(ball * 13 % 83 - 15), float(20 + ball * 11 % 29), Contact};
      SCOPED_TRACE(Format("{0}: {1} {2} {3}", stadium, launch.angleX, launch.angleY, launch.v));
      const BallData flight = FlightOf(launch, {.fence = fence, .laterBounce = 0.74f, .fenceBounce = 0.35f});
      if (heading > 45 && heading < 135) ASSERT_FALSE(flight.m_bFoulAngle);
      if (flight.m_fenceOverFrame != BallData::Never) continue;
      const Vec3 end = flight.m_position[flight.m_frameTotal];
      ASSERT_TRUE(Common::PolygonInsidePointCheckerXZ(end - end.Normalized() * Leeway, fence)) << Print(end);
    }
  }
}

TEST_F(StadiumFlightsTest, ABallIntoTheCornerStaysInThePark) {
  constexpr float Leeway = 0.5f;
  for (const auto& row : Tables().stadiumResourceTable.All()) {
    const std::vector<Vec3>& fence = Model::Named(row->StadiumResourceName)->paths.at("Fence");
    for (int ball : Runs(60, 3000)) {
      const Vec3 start{float(ball % 13 - 6) / 15, 0.75f, 0.5f + float(ball % 5) / 4};
      const BallLaunch launch{Batted, ball % 2 ? 45.0f : 135.0f, float(12 + ball % 17), float(33 + ball % 3), start};
      const BallData flight = FlightOf(launch, {.fence = fence, .laterBounce = 0.74f, .fenceBounce = 0.35f});
      for (int frame = 0; frame <= flight.m_frameTotal && flight.m_fenceOverFrame == BallData::Never; ++frame) {
        const Vec3 place = flight.m_position[frame];
        ASSERT_TRUE(Common::PolygonInsidePointCheckerXZ(place + (Vec3{0, 0, 40} - place).Normalized() * Leeway, fence))
            << row->StadiumResourceName << ", ball " << ball << " at " << frame << ": " << Print(place);
      }
    }
  }
}

}  // namespace
