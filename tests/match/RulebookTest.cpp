/*
 * Tests the rulebook that other match tests rely on to judge each turn. A sound turn must bring no
 * complaint. Then one thing at a time is spoiled in a copy of it, and the complaint that belongs
 * to that mistake must appear.
 */
#include "samples/match/Rulebook.h"
#include "samples/match/TurnRecord.h"
#include "tests/support/Test.h"

namespace {

// A single with a man on second and one out: he scores.
TurnRecord SoundSingle() {
  TurnRecord turn;
  // The runner from second is number 8 and the batter number 0. After the play 8 has scored, 0
  // stands on first, and the order has moved on to 1.
  turn.before = {.runners = {{8, SecondBase}}, .outs = 1};
  turn.after = {.runners = {{0, FirstBase}}, .outs = 1, .runs = 1, .batter = 1};
  turn.isThrown = turn.isSwungAt = true;
  // The pitch costs the pitcher one point of stamina.
  turn.staminaBefore = 10;
  turn.staminaAfter = 9;
  turn.play = TurnRecord::Play::Hitting;
  return turn;
}

TEST(RulebookTest, ItFindsEachKindOfWrong) {
  EXPECT_THAT(Rulebook::JudgeTurn(SoundSingle()), testing::IsEmpty());
  // Each entry pairs words from the expected complaint with the change that should cause it.
  const std::pair<const char*, void (*)(TurnRecord&)> wrongs[] = {
      {"vanished", [](TurnRecord& turn) { turn.after.runs = 0; }},
      {"share a base",
       [](TurnRecord& turn) {
         // The numbers after the runners end with outs, runs and batter: one out, no run, batter 1
         // next.
         turn.after = {{{8, SecondBase}, {0, SecondBase}}, 0, 0, 0, 1, 0, 1};
       }},
      {"lost a base",
       [](TurnRecord& turn) {
         // The runner has gone back from second to first. The second out accounts for the batter,
         // so only the lost base is wrong.
         turn.after = {{{8, FirstBase}}, 0, 0, 0, 2, 0, 1};
       }},
      {"The order", [](TurnRecord& turn) { turn.after.batter = 0; }},
      {"stamina", [](TurnRecord& turn) { turn.staminaAfter = 10; }},
      {"on a foul", [](TurnRecord& turn) { turn.isFoul = true; }},
      {"A foul was an out",
       [](TurnRecord& turn) {
         turn.isFoul = turn.endsHalf = true;
         turn.before = {.strikes = 2, .outs = 2};
         turn.after = {.outs = 3};
       }},
      {"ground-rule", [](TurnRecord& turn) { turn.fence = FENCERELSULT::GroundRuleDouble; }},
      {"home run", [](TurnRecord& turn) { turn.fence = FENCERELSULT::HomeRun; }},
      {"through the fence", [](TurnRecord& turn) { turn.hasLeftPark = true; }},
      {"had bounced", [](TurnRecord& turn) { turn.isCaughtAfterBounce = true; }},
      {"on his bag", [](TurnRecord& turn) { turn.isForceIgnored = true; }},
      {"without the ball", [](TurnRecord& turn) { turn.outs = {{.hadBall = false}}; }},
      {"beaten the force",
       [](TurnRecord& turn) {
         turn.outs = {{true, true, true}};
       }},
      {"third out",
       [](TurnRecord& turn) {
         // The half ends on this play, yet the run of the sound single still counts.
         turn.after.outs = 3;
         turn.outs = {{true, true, false}};
       }},
      {"was lost",
       [](TurnRecord& turn) {
         // The opposite case: a runner was home by the time of the last out, but the turn shows no
         // run for him.
         turn.after = {.outs = 3, .batter = 1};
         turn.outs = {{false, true, true}, {.hadBall = true, .runnersHome = 1}};
       }},
      {"A walk",
       [](TurnRecord& turn) {
         // The result of the single is kept, so the man on second scores. With first base empty, a
         // walk forces nobody to move.
         turn.play = TurnRecord::Play::BaseOnBalls;
         turn.isSwungAt = false;
         turn.before.balls = 3;
       }},
      {"balls are miscounted",
       [](TurnRecord& turn) {
         // A pitch was thrown and not swung at, yet the count is the same as before it.
         turn.play = {};
         turn.isSwungAt = false;
         turn.after = turn.before;
       }},
  };
  for (const auto& [ruling, spoil] : wrongs) {
    TurnRecord turn = SoundSingle();
    spoil(turn);
    // One change can break several rules at once, so other complaints may stand beside the
    // expected one.
    EXPECT_THAT(Rulebook::JudgeTurn(turn), testing::Contains(testing::HasSubstr(ruling)));
  }
}

}  // namespace
