#include <set>

#include "match/control/InGameRandom.h"
#include "tests/support/AppTest.h"

namespace {

using InGameRandomTest = AppTest;

// Worked out by another program from the recurrence.
TEST_F(InGameRandomTest, ASeedGivesItsOwnWordsAgain) {
  for (int round = 0; round < 2; ++round) {
    InGameRandom::InitRandom(1);
    EXPECT_EQ(InGameRandom::GetRandom(), 7093597896657257u);
    for (int i = 2; i < 40; ++i) InGameRandom::GetRandom();
    EXPECT_EQ(InGameRandom::GetRandom(), 8152063070798948000u);
    EXPECT_EQ(InGameRandom::GetRandomF(), 279484.0f / (1 << 23));
  }
}

TEST_F(InGameRandomTest, RangesLeaveOutTheirEnd) {
  InGameRandom::InitRandom(5);
  std::set<int> drawn;
  for (int i = 0; i < 200; ++i) drawn.insert(InGameRandom::RandomRange(-1, 3));
  EXPECT_THAT(drawn, ElementsAre(-1, 0, 1, 2));
  EXPECT_EQ(InGameRandom::RandomRange(5, 5), 0);
}

}  // namespace
