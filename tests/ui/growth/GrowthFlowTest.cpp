/*
 * Plays the shows that follow a level-up, an upgrade, a promotion and a stat reset, each opened
 * directly on sample cards. A show gets the card before and after and whether it succeeded, runs
 * its animation up to a result, and then lets the player leave. One test interrupts the shows at
 * awkward moments and counts their result sounds; the others wait three seconds and read what the
 * result says.
 */
#include "core/ui/Open.h"
#include "samples/cards/SampleCard.h"
#include "tests/support/ClientTest.h"
#include "ui/growth/CardLvUpFlow.h"
#include "ui/growth/CardPromoteFlow.h"
#include "ui/growth/CardResetStatFlow.h"
#include "ui/growth/CardUpgradeFlow.h"

namespace {

class GrowthFlowTest : public ClientTest {
 protected:
  // Opens any of the shows by its type, as they share the same SetPopUp. The two cards differ just
  // in the growth that is passed in.
  template <class Flow>
  static void Present(int basicId, CardGrowth from, CardGrowth to, bool success = true) {
    Open<Flow>()->SetPopUp(SampleCard(basicId, from), SampleCard(basicId, to), success);
  }
  // With one card for before and after, only the success flag is left as a parameter, so each
  // instance fits the table of function pointers in the first test.
  template <class Flow>
  static void PresentSame(bool success) {
    Present<Flow>(200022, {.level = 5, .star = 2}, {.level = 5, .star = 2}, success);
  }

  // Counts the climaxes by their sounds. The level-up's sound does not end in "Result", so it is
  // matched by its full name.
  auto Results() const {
    return std::ranges::count_if(heard, [](const std::string& sound) {
      return sound.ends_with("Result") || sound == "Effect_CardLevelUpComplete";
    });
  }
  // An object that is missing counts as hidden, so a false does not tell the two apart.
  bool IsShown(const char* name) const {
    const Ref<SceneObject> object = player.Find(name);
    return object && object->IsShown();
  }
};

TEST_F(GrowthFlowTest, WheneverAShowIsTappedItsClimaxComesOnceAndThenTheWayOut) {
  void (*const shows[])(bool) = {PresentSame<CardLvUpFlow>, PresentSame<CardUpgradeFlow>, PresentSame<CardPromoteFlow>,
                                 PresentSame<CardResetStatFlow>};
  // Goes through the table twice, first with successes and then with failures: i = 5 is the failed
  // upgrade and i = 6 the failed promotion. Positions 0 and 3 are skipped in the second half,
  // being the multiples of 3.
  for (size_t i = 0; i < 2 * std::size(shows); ++i) {
    const bool success = i < std::size(shows);
    const auto show = shows[i % std::size(shows)];
    if (!success && (i % std::size(shows)) % 3 == 0) continue;  // A level and a reset never fail.
    // One early moment, and four close together between 1.35 and 1.52 seconds, so that the taps
    // land shortly before, at or after a turn in the animation.
    for (const float seconds : {0.05f, 1.35f, 1.42f, 1.48f, 1.52f}) {
      // Sounds pile up over the shows, so they are cleared for Results to count this one alone.
      heard.clear();
      show(success);
      RunSeconds(seconds);
      player.Back();
      ASSERT_EQ(UI().GetPopupCount(), 1) << "no way out yet";
      // Two taps in a row: the first may skip ahead, and the second must not bring the climax
      // again.
      player.TapAt({20, 20});
      player.TapAt({20, 20});
      // After this wait the show has reached its end, where a tap beside the button still leaves
      // it open, while Back now closes it.
      RunSeconds(1.2f);
      player.TapAt({20, 20});
      EXPECT_EQ(UI().GetPopupCount(), 1) << "only its button ends it";
      EXPECT_EQ(Results(), 1) << i << " after " << seconds;
      player.Back();
      EXPECT_EQ(UI().GetPopupCount(), 0);
    }
  }
}

TEST_F(GrowthFlowTest, AResultSaysWhatItHasOpened) {
  Present<CardLvUpFlow>(100051, {.level = 3}, {.level = 4});
  RunSeconds(3);
  EXPECT_TRUE(player.Sees("Ability level 1 available"));
  EXPECT_TRUE(player.Sees("Batting skill slot unlocked"));
  // Each show is closed before the next opens, so that the texts found next belong to the new one.
  player.Tap("btn_Close");

  Present<CardUpgradeFlow>(100051, {.level = 5}, {.level = 5, .upgrade = 1});
  RunSeconds(3);
  EXPECT_TRUE(player.Sees("Upgrade complete!"));
  EXPECT_EQ(player.Texts("skillList").size(), 2) << "one for each slot";
  player.Tap("btn_Close");

  Present<CardPromoteFlow>(100051, {.star = 1}, {.star = 2});
  RunSeconds(3);
  EXPECT_TRUE(IsShown("skillDescObj"));
}

TEST_F(GrowthFlowTest, AFailureIsShownAsOne) {
  PresentSame<CardUpgradeFlow>(false);
  RunSeconds(3);
  EXPECT_TRUE(player.Sees("Not this time."));
  EXPECT_FALSE(player.Sees("Upgrade complete!"));
  EXPECT_FALSE(IsShown("getSkillTitleObj"));
  EXPECT_FALSE(IsShown("upIconObj"));
  // A failure lists no skills at all, while the successful upgrade above lists two.
  EXPECT_THAT(player.Texts("skillList"), testing::IsEmpty());
  EXPECT_THAT(heard, testing::Contains("Effect_TranscendenceFailResult"));
  player.Tap("btn_Close");

  PresentSame<CardPromoteFlow>(false);
  RunSeconds(3);
  EXPECT_FALSE(IsShown("skillDescObj"));
}

TEST_F(GrowthFlowTest, APitchersResetTurnsToThePitchesAndBack) {
  PresentSame<CardResetStatFlow>(true);
  RunSeconds(3);
  // Each tap turns the page, so the checks see stats, pitches and stats again. The tap after the
  // last check has no effect on the result.
  for (const bool pitches : {false, true, false}) {
    EXPECT_EQ(player.Sees("Four-Seam"), pitches);
    EXPECT_EQ(player.Sees("Control"), !pitches);
    player.Tap("btn_PitcherInfo");
  }
}

}  // namespace
