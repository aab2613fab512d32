/*
 * A countdown is read while the clock is moved forwards and backwards.
 */
#include "core/RemainTime.h"
#include "tests/support/AppTest.h"

using RemainTimeTest = AppTest;

TEST_F(RemainTimeTest, FollowsTheClockBothWaysUntilItHasRunOut) {
  EXPECT_TRUE(RemainTime().NoTime());
  EXPECT_TRUE(RemainTime(TimeSpan::FromSeconds(-5)).NoTime());

  const RemainTime countdown(TimeSpan::FromSeconds(10));
  // From 10 seconds, 4 forward leave 6 and 60 back give 66. Once 66 more have brought it to 0, it
  // stays there even when the clock goes back.
  const std::pair<int, int> movedAndLeft[] = {{4, 6}, {-60, 66}, {66, 0}, {-60, 0}};
  for (auto [moved, left] : movedAndLeft) {
    app.clock.utc += TimeSpan::FromSeconds(moved);
    EXPECT_EQ(countdown.Time().TotalSeconds(), left);
    EXPECT_EQ(countdown.NoTime(), left == 0);
  }
}
