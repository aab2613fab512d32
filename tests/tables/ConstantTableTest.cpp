/*
 * Loads short Constant tables and reads the outcome through one reference to the live values. That
 * reference shows the latest load without being fetched again, and a value stays from one load to
 * the next unless a row replaces it.
 */
#include "tables/ConstantTable.h"
#include "tests/support/GameTest.h"

class ConstantTableTest : public GameTest {
 protected:
  static void Given(const std::string& rows) { GivenTable("Constant", "ConstantName,Value,UiValueRound\n" + rows); }

  const Constants& values = ConstantTable::Values();
};

TEST_F(ConstantTableTest, TheFirstRowOfExactlyThatNameCounts) {
  // Case matters and the spaces around 12 do not. The comma in the quoted 1,5 is dropped as a
  // separator of digits, so it reads as 15.
  Given("powerbattingopen,9\nPowerBattingOpen, 12 \nPowerBattingOpen,13\nCloverProbability,\"1,5\"\n");
  EXPECT_EQ(values.PowerBattingOpen, 12);
  EXPECT_EQ(values.CloverProbability, 15);
}

TEST_F(ConstantTableTest, ARoundingOfItsOwnBeatsThatOfItsBase) {
  Given("OvrPowerRatio,0.25,2\nCloverProbability,1,3\nCloverProbabilityRound,7\n");
  EXPECT_EQ(values.OvrPowerRatio, 0.25f);
  EXPECT_EQ(values.OvrPowerRatioRound, 2);
  EXPECT_EQ(values.CloverProbabilityRound, 7);
}

TEST_F(ConstantTableTest, WhatALoadDoesNotReachKeepsItsValue) {
  Given("CloverProbability,1\nHomeStadiumBonusRate,2\nPowerBattingOpen,3\nADWinGoldBoost,4\n");
  // 20.0 is refused and ends the load. By then CloverProbability is already 10 though its row is
  // last, and PowerBattingOpen is still 3 though its row is first: values are not taken in the
  // order of the rows.
  EXPECT_THAT([] { Given("PowerBattingOpen,30\nHomeStadiumBonusRate,20.0\nCloverProbability,10\n"); },
              testing::ThrowsMessage<Failure>(testing::HasSubstr("HomeStadiumBonusRate")));
  EXPECT_EQ(values.CloverProbability, 10);
  EXPECT_EQ(values.ADWinGoldBoost, 4);
  EXPECT_EQ(values.HomeStadiumBonusRate, 2);
  EXPECT_EQ(values.PowerBattingOpen, 3);
}
