#include "samples/match/Spectator.h"
#include "samples/match/trials/Trial.h"
#include "tests/support/MatchTest.h"

namespace {

using PlayShotTest = MatchTest;

TEST_F(PlayShotTest, WhoeverIsCalledOutStaysInThePicture) {
  const Ref<Spectator> spectator = Spectator::Attend();
  Scorebook book;
  for (int seed : {1, 2, 3}) Trial{.user = Person::Practised}.Play(seed, book);
  EXPECT_GT(spectator->sights.outs, 4);
  EXPECT_EQ(spectator->sights.outsSeen, spectator->sights.outs);
}

}  // namespace
