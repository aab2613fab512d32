/*
 * Tests the counting rules of a match without tables or an account: fouls and strikes, forced
 * runners, runs on hold and the change of sides.
 */
#include "model/baseball/Innings.h"
#include "tests/support/Test.h"

namespace {

TEST(InningsTest, AFoulIsAThirdStrikeOnlyOffABunt) {
  Innings match;
  // The third foul adds nothing, so the count stays at two strikes.
  for (int i = 0; i < 3; ++i) match.CallFoul(false);
  EXPECT_TRUE(match.HasTwoStrikes());
  EXPECT_FALSE(match.CallFoul(false));
  EXPECT_TRUE(match.CallFoul(true));
  EXPECT_TRUE(match.IsStrikeOut());
}

TEST(InningsTest, ABatterForcesThoseAheadOfHimUpToTheFirstGap) {
  // With each runner of a full diamond: whether he must go on, if all behind him stand close, or with a gap.
  for (int base : ScoringBases) {
    // Counts him and all behind him down to the batter; one fewer means a gap, and he may stay.
    const int runnersFromHimOn = BattersBox - base + 1;
    EXPECT_TRUE(IsForcedTo(base - 1, runnersFromHimOn)) << base;
    EXPECT_FALSE(IsForcedTo(base - 1, runnersFromHimOn - 1)) << base;
  }
}

TEST(InningsTest, ARunWaitsUntilNoForceCanBeTheThirdOut) {
  EXPECT_TRUE(MayStillBeTakenBack(1, true, 1));
  EXPECT_TRUE(MayStillBeTakenBack(2, false, 0)) << "The batter has not reached first base";
  EXPECT_FALSE(MayStillBeTakenBack(2, true, 1));
  EXPECT_FALSE(MayStillBeTakenBack(1, true, 0));
}

TEST(InningsTest, ANewHalfBeginsAfreshAndTheOrderGoesOn) {
  Innings match{.m_endInning = 9, .m_startBallCount = 1, .startOutCount = 1};
  // Ten batters in an order of nine bring the index round to 1.
  for (int i = 0; i < 10; ++i) match.BringUpNextBatter();
  match.CallStrike();
  match.CallOut();
  match.onBase[SecondBase] = 4;
  match.ChangeSides();
  EXPECT_EQ(match.AtBat(), HomeAway::Home);
  // A half that begins with one out has two to go; the out called before is forgotten.
  EXPECT_EQ(match.OutsToGo(), 2);
  EXPECT_EQ(match.m_ballCount, 1);
  EXPECT_EQ(match.m_strikeCount, 0);
  EXPECT_FALSE(match.IsOnBase(SecondBase));
  EXPECT_EQ(match.m_currentBatterIndex[HomeAway::Away], 1);
  EXPECT_EQ(match.m_currentBatterIndex[HomeAway::Home], 0);
}

}  // namespace
