/*
 * Holds one button and then another to check that the counter steps at the press, waits, and then
 * repeats at a growing pace until release or hiding.
 */
#include "core/widgets/effects/StepWhileHeld.h"
#include "tests/core/CommonWidgetTest.h"

namespace {

// Counts up and down.
class StepCounter : public Screen {
 public:
  int count = 0;

 private:
  void Fill(Layout& layout) override;
  void Up() { ++count; }
  void Down() { --count; }
};

SCREEN(StepCounter, Screen, EVENTS(Up, Down))

}  // namespace

TEST_F(CommonWidgetTest, AHeldButtonStepsEverFasterUntilItIsLetGoOrHidden) {
  const auto counter = Show<StepCounter>(R"(<StepCounter>
    <button name="Plus" size="90"><with is="StepWhileHeld" step="Up"/></button>
    <button name="Minus" size="90" at="200 0"><with is="StepWhileHeld" step="Down"/></button>
  </StepCounter>)");
  player.Press("Plus");
  EXPECT_EQ(counter->count, 1);
  // The first repeat comes between 0.45 and 0.55 seconds after the press.
  RunSeconds(0.45f);
  EXPECT_EQ(counter->count, 1);
  player.Press("Minus", 1);  // Only the first counts.
  RunSeconds(0.1f);
  EXPECT_EQ(counter->count, 2);
  RunSeconds(3);
  player.Release(1);
  player.Release();
  const int fast = counter->count;
  // A steady half second would give about 8 by now, so more than 15 proves the pace grows.
  EXPECT_GT(fast, 15);
  RunSeconds(1);
  EXPECT_EQ(counter->count, fast);

  player.Press("Minus");
  counter->object->Hide();
  RunSeconds(1);
  // The press itself counted once before the button was hidden.
  EXPECT_EQ(counter->count, fast - 1);
}
