/*
 * Plays whole matches from a seed. The first test lets trials run with anything allowed and needs
 * at least one pitch by the user in the book. The second compares a written record of the turns.
 */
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

TEST_F(WholeMatchTest, ASeedAloneReplaysAMatch) {
  const auto play = [](uint64_t seed) {
    Scorebook book;
    std::string turns;
    const Action<const TurnRecord&> note{Nobody, [&](const TurnRecord& turn) { turns += Rulebook::Describe(turn); }};
    // The listener writes to a local string, so it has to be removed before the string goes out of
    // scope.
    Onlooker::Attend()->turnEnded.Add(note);
    Trial{.user = Person::Practised}.Play(seed, book);
    Onlooker::Attend()->turnEnded.Remove(note);
    return turns;
  };
  const std::string first = play(1);
  // Another match is played between the two runs of seed 1, so anything it left behind would make
  // them differ.
  EXPECT_NE(play(2), first);
  EXPECT_EQ(play(1), first);
}

}  // namespace
