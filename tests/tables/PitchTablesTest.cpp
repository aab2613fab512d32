/*
 * Checks two choices made for a pitch: the chance of a signature effect by rarity and level, and
 * the variant of a ball that a stat earns. Rows of other rarities, pitches and special types are
 * mixed in, and none of them may be picked.
 */
#include "tables/cards/PitchTables.h"
#include "tests/support/GameTest.h"

using PitchTablesTest = GameTest;

TEST_F(PitchTablesTest, SignatureChanceIsThatOfRarityAndLevel) {
  GivenTable("PitcherSignatureBallEffect",
             "Rarity,PitcherLv,EffectActiveProbability\n"
             "Major,1,12\n"
             "Minor,3,11\n"
             "Major,2,13\n"
             "Major,3,14\n");
  const auto& chances = Tables().pitcherSignatureBallEffectTable;
  EXPECT_EQ(chances.GetRateValue(Rarity::Major, 3), 14);
  // Minor has a row for level 3 only, and Major's row for level 2 must not stand in for it.
  EXPECT_EQ(chances.GetRateValue(Rarity::Minor, 2), 0);
  EXPECT_EQ(chances.GetRateValue(Rarity::Major, 0), 12) << "a card that is not owned has level 0";
}

TEST_F(PitchTablesTest, AStatChoosesTheVariantOfItsOwnPitch) {
  GivenTable("PitchingBall",
             "PitchingBallId,PitchingBallType,SpecialType,PitchingBallBasicStatus\n"
             "1,Slider,0,0\n"
             "9,Slider,1,50\n"
             "2,Slider,0,100\n"
             "3,Slider,0,100\n"
             "4,Slider,0,200\n"
             "11,Sinker,0,100\n"
             "12,Sinker,0,50\n"
             "13,Sinker,0,200\n"
             "14,Sinker,0,110\n");
  const struct {
    // Whichever variant is listed, 150 gives Slider 2, the first with 100. Ball 9 is special and
    // stays itself at any of the stats tried. Sinker 12 at 120 becomes 11 with its 100, although
    // 14 has 110 behind the row for 200.
    int listed, stat, thrown;
  } cases[] = {{1, -5, 1}, {1, 99, 1}, {4, 150, 2}, {1, 200, 4}, {9, 0, 9}, {9, 300, 9}, {12, 120, 11}};
  for (auto [listed, stat, thrown] : cases) {
    EXPECT_EQ(Tables().pitchingBallTable.GetBallDataFromStat(listed, stat)->PitchingBallId, thrown)
        << listed << " at " << stat;
  }
  EXPECT_FALSE(Tables().pitchingBallTable.GetBallDataFromStat(77, 100));
}
