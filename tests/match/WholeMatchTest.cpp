#include "engine/base/Format.h"
#include "samples/match/trials/Trial.h"
#include "tests/support/LongRun.h"
#include "tests/support/MatchTest.h"

namespace {

using WholeMatchTest = MatchTest;

TEST_F(WholeMatchTest, WhoeverPlaysWithWhateverCardsKeepsTheRules) {
  Scorebook book;
  for (int seed : ::Runs(3, 4000)) {
    SCOPED_TRACE(Format("seed {0}", seed));
    Trial{.anythingGoes = true}.Play(seed, book);
  }
  EXPECT_GT(book.user.pitches, 0);
}

}  // namespace
