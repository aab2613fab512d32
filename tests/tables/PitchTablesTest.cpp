#include "tables/cards/PitchTables.h"
#include "tests/support/GameTest.h"

using PitchTablesTest = GameTest;

TEST_F(PitchTablesTest, SignatureChanceIsThatOfRarityAndLevel) {
  GivenTable("PitcherSignatureBallEffect",
             "Rarity,PitcherLv,EffectActiveProbability\n"
             "Minor,3,11\n"
             "Major,2,13\n"
             "Major,3,14\n");
  const auto& chances = Tables().pitcherSignatureBallEffectTable;
  EXPECT_EQ(chances.GetRateValue(Rarity::Major, 3), 14);
  EXPECT_EQ(chances.GetRateValue(Rarity::Minor, 2), 0);
}
