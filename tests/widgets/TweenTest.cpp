/*
 * Lets tweens run for a set time and checks the value they have reached, what happens when one
 * replaces another, and what makes one from a layout start again.
 */
#include "engine/widgets/Tweens.h"
#include "tests/widgets/WidgetTest.h"

namespace {

using TweenTest = WidgetTest;

TEST_F(TweenTest, StandsWhereItsSettingsSayAfterAWhile) {
  // By default a tween takes one real second at an even pace. After 1.3 seconds a delay of 1
  // leaves 0.3 of the way, or 0.09 with ease In; PingPong is on its way back at 70; game time at
  // half speed has reached 0.65.
  for (auto [settings, x] : {std::pair{"", 100.0f},
                             {"delay='1'", 30},
                             {"delay='1' ease='In'", 9},
                             {"loop='Repeat'", 30},
                             {"loop='PingPong'", 70},
                             {"realTime='false'", 65},
                             {"playsWhenShown='false'", 0}}) {
    app.clock.timeScale = 0.5f;
    auto object = Open("<object is='tween-position' to='100 0' " + std::string(settings) + "/>");
    RunSeconds(1.3f);
    EXPECT_NEAR(object->position.x, x, 0.01f) << settings;
  }
}

TEST_F(TweenTest, BeginningAgainReplacesAndGoesOnFromThePresentValue) {
  auto page = Open("<object><label text='x'/></object>");
  int ends = 0;
  TweenAlpha::Begin(page, 1, 0)->finished = {Nobody, [&] { ends += 100; }};
  RunSeconds(0.5f);
  // The new fade starts from the 0.5 reached so far, without a jump, and the replaced one never
  // adds its 100.
  TweenAlpha::Begin(page, 0.2f, 1)->finished = {Nobody, [&] { ++ends; }};
  EXPECT_NEAR(Widget::AlphaAt(*page->Child(0)), 0.5f, 0.001f);
  RunSeconds(0.2f);
  EXPECT_EQ(ends, 1);
  RunSeconds(1);
  EXPECT_EQ(ends, 1);

  // With zero seconds the value holds at once, and showing the page again must not replay the
  // fade.
  TweenAlpha::Begin(page, 0, 0.25f);
  page->Reshow();
  EXPECT_EQ(Widget::AlphaAt(*page), 0.25f);
}

TEST_F(TweenTest, OneFromALayoutPlaysAgainWhenShownOrAsked) {
  auto page = Open("<object><object is='tween-scale' from='2' seconds='0.1'/></object>");
  auto tween = page->GetBelow<TweenScale>();
  auto restarts = [&](auto how) {
    RunSeconds(0.2f);
    EXPECT_EQ(tween->object->scale.x, 1);
    how();
    // No frame has run since, so the restart itself has to set the first value.
    EXPECT_EQ(tween->object->scale.x, 2);
  };
  restarts([&] { page->Reshow(); });
  restarts([&] { Tween::ReplayAllBelow(page); });
}

}  // namespace
