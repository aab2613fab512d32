#include "engine/base/Format.h"
#include "samples/match/Onlooker.h"
#include "samples/match/Rulebook.h"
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

TEST_F(WholeMatchTest, OneSeedGivesOneMatch) {
  const auto turnsOf = [](uint64_t seed) {
    std::string turns;
    Scorebook book;
    const Action<const TurnRecord&> note{Nobody, [&](const TurnRecord& turn) { turns += Rulebook::Describe(turn); }};
    Onlooker::Attend()->turnEnded.Add(note);
    Trial{.basesLoaded = false}.Play(seed, book);
    Onlooker::Attend()->turnEnded.Remove(note);
    return turns;
  };
  const std::string first = turnsOf(7);
  EXPECT_NE(turnsOf(8), first);
  EXPECT_EQ(turnsOf(7), first);
}

}  // namespace
