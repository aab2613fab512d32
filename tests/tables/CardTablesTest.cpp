/*
 * Pins down look-ups in the card tables that are more than a plain key match: by card and level,
 * by style, by range, by count and by upgrade step. Most tests swap in a few rows through
 * GivenTable and then query them through Tables(). The rows are out of order, repeated or mixed
 * with those of another card or rarity, so that a careless search would return the wrong one.
 */
#include "tables/cards/CardTables.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/Rating.h"
#include "tables/cards/StatusTables.h"
#include "tests/support/GameTest.h"

using CardTablesTest = GameTest;

TEST_F(CardTablesTest, ALevelUpCostsWhatTheNextRowSaysAndStopsAtAGap) {
  GivenTable("Batter",
             "BatterId,BatterBasicId,BatterLv,LvUpGold,LvUpCardCount\n"
             "7,5,2,200,4\n"
             "5,8,1,0,0\n"
             "6,5,1,100,2\n"
             "9,5,2,999,9\n"
             "10,5,4,400,8\n"
             "11,3,127,0,0\n"
             "12,3,-128,0,0\n");
  const BatterTable& levels = Tables().batterTable;
  EXPECT_EQ(levels.GetBatter(5, 2)->BatterId, 7);
  EXPECT_FALSE(levels.GetBatter(5, 0));
  // The price of a step stands on the row it leads to. Row 6 is level 1 of card 5, so the 200 and
  // 4 of row 7 count, not its own 100 and 2, nor the 999 of row 9, a later double of level 2.
  EXPECT_EQ(levels.GetNextLevelNeedGold(6), 200);
  EXPECT_EQ(levels.GetNextLevelNeedCard(6), 4);
  EXPECT_EQ(levels.GetBeforeLevelData(7)->BatterId, 6);
  // Row 7 is level 2 and card 5 has no level 3; level 4 in row 10 must not take its place.
  EXPECT_FALSE(levels.GetNextLevelData(7));
  EXPECT_FALSE(levels.GetNextLevelData(5)) << "5 is a level row of card 8 here, not card 5";
  // In eight bits 127 + 1 would turn into -128, which is the level of row 12.
  EXPECT_FALSE(levels.GetNextLevelData(11)) << "a level does not wrap around";
  EXPECT_FALSE(levels.GetNextLevelData(404));
}

TEST_F(CardTablesTest, EveryStatHasItsShareOfTheRating) {
  for (int stat = 0; stat < 5; ++stat) {
    std::array<int, 5> stats{};
    // With the other four at 0, a rating that left this stat out would have nothing to count.
    stats[stat] = 80;
    const auto [a, b, c, d, e] = stats;
    EXPECT_GT(RatingOf(Zez::BatterStatus(a, b, c, d, e)), 0) << stat;
    EXPECT_GT(RatingOf(Zez::PitcherStatus(a, b, c, d, e)), 0) << stat;
  }
}

TEST_F(CardTablesTest, MainStatsAreThoseOfTheStyle) {
  GivenTable("PitcherBonusStatusSelect", "PitcherStatusType,MainStat1,MainStat2,MainStat3\n4,6,8,10\n");
  const auto& styles = Tables().pitcherBonusStatusSelectTable;
  EXPECT_TRUE(styles.IsStatusType(4, StatusType::Control));
  EXPECT_TRUE(styles.IsStatusType(4, StatusType::PitcherDefence));
  // Defence has a name like PitcherDefence but is not among the 6, 8 and 10 of style 4. A style
  // without a row, such as 5, answers no.
  EXPECT_FALSE(styles.IsStatusType(4, StatusType::Defence));
  EXPECT_FALSE(styles.IsStatusType(5, StatusType::Control));
}

TEST_F(CardTablesTest, ARerollIsPricedByTheSmallestRangeThatCoversIt) {
  GivenTable("BonusStatusReset",
             "Rarity,BonusStatusRange,Value\n"
             "Major,40,4\n"
             "Minor,15,9\n"
             "Major,10,1\n"
             "Major,20,2\n"
             "Major,20,3\n");
  const auto& prices = Tables().bonusStatusResetTable;
  EXPECT_EQ(prices.GetData(3, 10)->Value, 1);
  // 11 is past the row for 10, so the two rows for 20 come next and the first of them wins. The
  // Minor row for 15 is nearer but of another rarity.
  EXPECT_EQ(prices.GetData(3, 11)->Value, 2);
  EXPECT_EQ(prices.GetData(3, 21)->Value, 4);
  EXPECT_FALSE(prices.GetData(3, 41));
}

TEST_F(CardTablesTest, TheLastPriceOfANameHoldsForAllLaterChanges) {
  GivenTable("ResetCost",
             "ResetType,ResetCount,PriceType,PriceValue\n"
             "1,3,1,30\n"
             "1,1,2,0\n"
             "1,3,3,99\n"
             "2,9,4,5\n");
  const auto& prices = Tables().resetCostTable;
  EXPECT_EQ(prices.GetResetData(1, 1)->PriceType, 2);
  // Only counts beyond the highest row fall back on it: 2 lies in a gap below 3 and has no price,
  // while 50 takes that of 3.
  EXPECT_FALSE(prices.GetResetData(1, 2));
  EXPECT_EQ(prices.GetResetData(1, 3)->PriceType, 1);
  EXPECT_EQ(prices.GetResetData(1, 50)->PriceType, 1);
  EXPECT_FALSE(prices.GetResetData(3, 1));
}

TEST_F(CardTablesTest, UpgradesAreFoundByStepOrByLevel) {
  GivenTable("Upgrade",
             "Rarity,UpgradeStep,CardLv\n"
             "Minor,9,5\n"
             "Major,1,5\n"
             "Major,2,10\n"
             "Major,4,15\n"
             "Major,4,20\n");
  const auto& upgrades = Tables().upgradeTable;
  EXPECT_EQ(upgrades.GetUpgradeStep(3, 2)->CardLv, 10);
  // No Major row has step 3, so the next higher one answers: step 4, in the first of its two rows.
  EXPECT_EQ(upgrades.GetUpgradeStep(3, 3)->CardLv, 15);
  EXPECT_FALSE(upgrades.GetUpgradeStep(3, 5));
  EXPECT_EQ(upgrades.GetUpgrade(3, 10)->UpgradeStep, 2);
  // Levels have to match exactly, and 2 is a step here, not a level.
  EXPECT_FALSE(upgrades.GetUpgrade(3, 2));
  EXPECT_EQ(upgrades.GetLastUpgrade(3)->CardLv, 15);
}

TEST_F(CardTablesTest, ContentWithoutARowIsLoggedAndOpen) {
  GivenTable("ContentsOpen", "ContentsOpenType,Rarity,ConditionLevel,UpgradStep\n1,Major,7,2\n");
  const auto& contents = Tables().contentsOpenTable;
  EXPECT_EQ(contents.GetContentsOpenLv(E_CONTENTS_OPEN_TYPE::PROMOTE, Rarity::Major), 7);
  EXPECT_EQ(contents.GetContentsOpenUpgrade(E_CONTENTS_OPEN_TYPE::PROMOTE, Rarity::Major), 2);
  // The error is announced ahead of the call that logs it.
  ExpectError("not found contentsOpen, type:PROMOTE,rarity:Legend");
  EXPECT_EQ(contents.GetContentsOpenUpgrade(E_CONTENTS_OPEN_TYPE::PROMOTE, Rarity::Legend), 0);
}
