/*
 * Checks the numeric helpers: rounding, random ranges, and turns and placements in space. Geometry
 * results are compared with IsNear, because they carry small floating-point errors.
 */
#include "engine/base/Random.h"
#include "tests/support/Test.h"

namespace {

// Values outside int stop at its limits and NaN gives 0, where a plain cast would be undefined.
TEST(Numbers, RoundingRulesSaturate) {
  struct Case {
    double value;
    int trunc, even, away;
  };
  for (Case c : {Case{2.5, 2, 2, 3}, Case{-3.5, -3, -4, -4}, Case{NAN, 0, 0, 0},
                 Case{1e30, INT32_MAX, INT32_MAX, INT32_MAX}, Case{-INFINITY, INT32_MIN, INT32_MIN, INT32_MIN}}) {
    EXPECT_EQ(Trunc(c.value), c.trunc) << c.value;
    EXPECT_EQ(RoundHalfEven(c.value), c.even) << c.value;
    EXPECT_EQ(RoundHalfAway(c.value), c.away) << c.value;
  }
  EXPECT_EQ(Clamp01(NAN), 0);
  EXPECT_EQ(DeltaAngle(350, 10), 20);
}

TEST(Random, WholeNumbersLeaveOutTheUpperBound) {
  Random random(7);
  std::map<int, int> seen;
  // Three possible values share 3000 draws, so each should come up about 1000 times; the fixed
  // seed keeps the counts from varying between runs.
  for (int i = 0; i < 3000; ++i) ++seen[random.Range(-1, 2)];
  ASSERT_EQ(seen.size(), 3u);
  for (int value : {-1, 0, 1}) EXPECT_NEAR(seen[value], 1000, 100);
  EXPECT_EQ(random.Range(5, 5), 5);
}

TEST(Geometry, TurnsFollowTheWorldsAxes) {
  EXPECT_THAT(Quat::Euler({0, 90, 0}) * Vec3::Forward, IsNear(Vec3::Right));
  EXPECT_THAT(Quat::Euler({90, 0, 0}) * Vec3::Forward, IsNear(-Vec3::Up));
  for (Vec3 angles : {Vec3{10, 200, 30}, Vec3{300, 45, 350}, Vec3{0, 180, 0}}) {
    Quat turn = Quat::Euler(angles);
    EXPECT_THAT(turn.ToEuler(), IsNear(angles));
    Quat looking = Quat::Looking(turn * Vec3::Forward, turn * Vec3::Up);
    // Compares turned vectors, since a quaternion and its negative describe the same turn.
    EXPECT_THAT(looking * Vec3::One, IsNear(turn * Vec3::One));
  }
  // The short way to 270 degrees is -90, and half of that is 315.
  EXPECT_THAT(Slerp({}, Quat::Euler({0, 270, 0}), 0.5f).ToEuler(), IsNear(Vec3{0, 315, 0}));
}

TEST(Geometry, APlacementCanBeUndone) {
  // Uneven scales, one of them mirroring, show that the inverse does more than reverse a rotation.
  Mat4 placing = Mat4::Placing({1, 2, 3}, Quat::Euler({20, 30, 40}), {2, -1, 0.5f}) * Mat4::Placing({4, 0, 0}, {});
  EXPECT_THAT(placing.Inverse().Point(placing.Point({5, 6, 7})), IsNear(Vec3{5, 6, 7}));
}

}  // namespace
