#include "engine/base/Format.h"
#include "samples/match/Onlooker.h"
#include "samples/match/Rulebook.h"
#include "tests/support/LongRun.h"
#include "tests/support/MatchTest.h"

namespace {

class WholeMatchTest : public MatchTest {
 protected:
  // Computer against computer, from a situation that the seed chooses. It gives the turns in words.
  std::string Play(uint64_t seed, TimeSpan frame) {
    constexpr int Stadiums = 14;
    std::string log;
    const Action<const TurnRecord&> note{Nobody, [&](const TurnRecord& turn) { log += Rulebook::Describe(turn); }};
    Onlooker::Attend()->turnEnded.Add(note);
    app.random = Random(seed);
    Stage::EnterMatch({.mySide = HomeAway(seed % 2),
                       .first = bool(seed & 2),
                       .second = bool(seed & 4),
                       .third = bool(seed & 8),
                       .outs = int(seed % 3),
                       .stadium = int(seed % Stadiums) + 1,
                       .autoPlay = true,
                       .difficulty = BotDifficulty(seed % 5 + 1)});
    Stage::RunUntil(
        "the result", [] { return InGame().m_state == State::GameResult; }, frame);
    Onlooker::Attend()->turnEnded.Remove(note);
    return log;
  }
};

TEST_F(WholeMatchTest, TheComputerPlaysItselfByTheRules) {
  for (int seed : ::Runs(2, 400)) {
    SCOPED_TRACE(Format("seed {0}", seed));
    EXPECT_NE(Play(seed, Clock::Span(1 / 30.0f)), "");
  }
}

}  // namespace
