/*
 * Checks the game's own mathematics: table-like trigonometry, rounding, throws, intersections,
 * ellipses, chances and position groups. Angles are in degrees, and the ground is the XZ plane
 * with Y as height. Most expected values can be worked out by hand; others come from putting a
 * result back into the formula or the engine's own function.
 */
#include "core/common/Chance.h"
#include "core/common/Maths.h"
#include "core/common/Motion.h"
#include "core/common/Shapes.h"
#include "tables/Positions.h"
#include "tests/support/AppTest.h"

using testing::Optional;

using MathsTest = AppTest;

constexpr float Gravity = 9.8f;

TEST_F(MathsTest, SinesHoldInEveryQuadrant) {
  // Goes beyond two full turns both ways. The added half degree tries angles between the whole
  // ones.
  for (int angle = -725; angle <= 725; angle += 5) {
    EXPECT_NEAR(Common::Sin(angle), Sin(angle * DegreesToRadians), 1e-5) << angle;
    EXPECT_NEAR(Common::Cos(angle + 0.5f), Cos((angle + 0.5f) * DegreesToRadians), 1e-5) << angle;
  }
  // Exact equality: 210 must fold onto 30 with only the sign changed.
  EXPECT_EQ(Common::Sin(210), -Common::Sin(30));
  EXPECT_NEAR(Common::Tan(-225), -1, 1e-5);
  EXPECT_EQ(Common::Sin(NAN), 0);
}

TEST_F(MathsTest, RoundingHasItsOwnThresholds) {
  // The index counts half degrees and rounds to the nearest: 10.3 is 20.6 halves and gives 21,
  // 10.7 is 21.4 and gives 21, and 10.75 is 21.5 and gives 22.
  const std::pair<float, int> steps[] = {{10.2f, 20}, {10.3f, 21}, {10.7f, 21}, {10.75f, 22}, {180, 360}};
  for (auto [angle, step] : steps) EXPECT_EQ(Common::GetSamIndex(angle), step) << angle;
  // Matches adding 0.5 and cutting toward zero, so -2.6 becomes -2.1 and then -2.
  const std::pair<float, int> roundings[] = {{2.45f, 2}, {2.5f, 3}, {-2.6f, -2}};
  for (auto [number, whole] : roundings) EXPECT_EQ(Common::RoundToInt(number), whole) << number;

  EXPECT_FLOAT_EQ(Common::MeterToFeet(120, 1), 393.7f);
  EXPECT_EQ(Common::FloatToDouble(0.1f), 0.1);
  EXPECT_EQ(Common::GetFloatValueToString(0.3f, 3), "0.300");
  // The result is the shorter signed turn from the first angle to the second. A half turn counts
  // as -180, not 180.
  EXPECT_EQ(Common::DiffAngle(350, 10), 20);
  EXPECT_EQ(Common::DiffAngle(10, 350), -20);
  EXPECT_EQ(Common::DiffAngle(0, 180), -180);
}

TEST_F(MathsTest, ARunnerReachesHisTargetAndNeverPassesIt) {
  // Targets lie in all four quadrants and on the axes. The farthest is about 9.85 away, which
  // takes 33 steps of 0.3 and so fits into 40 frames. The final comparison is exact, height
  // included, so the last step must land on the target.
  for (Vec3 target : {Vec3{9, 0, 4}, {-7, 0, 3}, {-2, 0, -8}, {5, 0, -5}, {0, 0, 6}, {-6, 0, 0}, {0, 0, -3}}) {
    Vec3 runner{0, 1, 0};
    for (int frame = 0; frame < 40; ++frame) {
      const Vec3 next = Common::GetMoveTargetFrame(runner, target, 0.3f);
      EXPECT_LE(Common::DistanceXZ(runner, next), 0.3001f);
      runner = next;
    }
    EXPECT_EQ(runner, target);
  }
}

TEST_F(MathsTest, AThrowLandsBelowItsRelease) {
  EXPECT_NEAR(Common::GetArcDistance(Common::GetArcV0(40, 20, Gravity), 20, Gravity), 40, 0.01);
  // The upward speed is 20 * sin 30 = 10, and 10 * 10 / (2 * 10) = 5.
  EXPECT_NEAR(Common::GetArcMaxHeight(20, 30, 10), 5, 0.001);

  const float speed = Common::GetArcV0(40, 1.8f, 20, Gravity);
  // Time to cover 40 along the ground. The height after that time should be the release height
  // below zero, within the coarse tolerance of the search.
  const float seconds = 40 / (speed * Common::Cos(20));
  EXPECT_NEAR(speed * Common::Sin(20) * seconds - Gravity / 2 * seconds * seconds, -1.8, 0.3);
  EXPECT_EQ(Common::GetFrame(20, 60, 10.1f, 0.02f), 52);
}

TEST_F(MathsTest, TheSearchForASpeedEndsWhenThereIsNone) {
  // No speed reaches so high a point at this angle, so the search gives up 2 above the speed for
  // level ground. At angle 0 that speed is already infinite, and the loop must still end.
  EXPECT_EQ(Common::GetArcV0(40, -500, 20, Gravity), Common::GetArcV0(40, 20, Gravity) + 2);
  EXPECT_TRUE(std::isinf(Common::GetArcV0(40, 1.8f, 0, Gravity)));
}

TEST_F(MathsTest, ARayMeetsAWallOnlyAhead) {
  const std::vector<Vec3> wall{{-5, 0, 10}, {5, 0, 10}, {5, 4, 10}, {-5, 4, 10}};
  // The ray starts at the origin and passes through the given point. A point at z = 5 is doubled
  // to reach the wall at z = 10, so {2, 0.5, 5} hits {4, 1, 10}.
  auto hit = [&](Vec3 through) { return Common::GetIntersectionPolygon3D(wall, {}, through); };
  EXPECT_THAT(hit({2, 0.5f, 5}), Optional(IsNear(Vec3{4, 1, 10})));
  EXPECT_THAT(hit({-2, 1.5f, 5}), Optional(IsNear(Vec3{-4, 3, 10})));
  // In turn: above the wall, behind the start, parallel to the wall, and without a direction.
  for (Vec3 through : {Vec3{0, 3, 5}, {0, -1, -5}, {1, 0, 0}, {}}) EXPECT_FALSE(hit(through));

  // The lines y = x + 1 and y = -2x + 7 meet at x = 2.
  EXPECT_THAT(Common::GetIntersection(1, {0, 1}, -2, {3, 1}), IsNear(Vec2{2, 3}));
  // The slopes' angles of 63.4 and 26.6 degrees are cut to whole degrees before they are
  // subtracted.
  EXPECT_EQ(Common::AngleReflection(2, 0.5f), 2 * (63 - 26));
}

TEST_F(MathsTest, AFieldMayHaveANotch) {
  // The fourth corner is pulled in to z = 4, so {5, 0, 7} lies in the notch, outside the field.
  // Height is ignored, as the point at y = 50 shows.
  const std::vector<Vec3> field{{0, 0, 0}, {10, 0, 0}, {10, 0, 10}, {5, 0, 4}, {0, 0, 10}};
  EXPECT_TRUE(Common::PolygonInsidePointCheckerXZ({1, 50, 7}, field));
  EXPECT_FALSE(Common::PolygonInsidePointCheckerXZ({5, 0, 7}, field));
  EXPECT_FALSE(Common::PolygonInsidePointCheckerXZ({-1, 0, 4}, field));
  EXPECT_THAT(Common::PolygonIntersectPoint(field, {2, 0, 2}, {-2, 0, 2}), Optional(IsNear(Vec3{0, 0, 2})));
  // The segment ends before the border, so nothing is crossed.
  EXPECT_FALSE(Common::PolygonIntersectPoint(field, {2, 0, 2}, {1, 0, 2}));
}

TEST_F(MathsTest, EllipsesAndTurnsGoAgainstTheClock) {
  // The half axes are 4 and 2, turned by 90 degrees: the long one now points up, from 20 to 24.
  EXPECT_THAT(Common::GetEllipseXY(4, 2, 90, {10, 20}, 0), IsNear(Vec2{10, 24}));
  EXPECT_THAT(Common::GetEllipseXY(4, 2, 90, {10, 20}, 90), IsNear(Vec2{8, 20}));
  EXPECT_TRUE(Common::IsInEllipse(4, 2, 90, {10, 20}, {10, 23}));
  EXPECT_THAT(Common::CheckAreaEllipse(4, 2, 90, {10, 20}, {13, 20}), IsNear(Vec2{12, 20}));
  // The result is the turned offset from the centre, not a position.
  EXPECT_THAT(Common::GetRotation({1, 1}, {3, 1}, 90), IsNear(Vec2{0, 2}));
}

TEST_F(MathsTest, ChancesArePercent) {
  int wins = 0;
  for (int draw = 0; draw < 20000; ++draw) {
    ASSERT_FALSE(Common::RandRatio(0));
    ASSERT_TRUE(Common::RandRatio(100));
    wins += Common::RandRatio(12.5f);
  }
  // 12.5 percent of 20000 is 2500; the margin is a little over three standard deviations.
  EXPECT_NEAR(wins, 2500, 150);
  EXPECT_EQ(Common::GetRandomNotRepetition(1, 4, std::array{1, 3, 3, 4}), 2);
  // The upper end is excluded: 1 and 2 are used up, so nothing is left to draw.
  EXPECT_THROW(Common::GetRandomNotRepetition(1, 3, std::array{1, 2}), Failure);
}

TEST_F(MathsTest, GroupsOfPositions) {
  using enum PositionType;
  EXPECT_THAT(Common::GetPositionList(DH), ElementsAre(DH));
  EXPECT_THAT(Common::GetPositionList(RP), ElementsAre(P));
  EXPECT_THAT(Common::GetPositionList(IF), ElementsAre(B1, B3, B2, SS));
  EXPECT_THAT(Common::GetPositionList(None), ElementsAre());
  EXPECT_THAT(Common::GetPositionList(BATTERALL), ElementsAre());
}
