/*
 * Checks widgets that show changing numbers: counting labels, sprite digits, progress bars and the
 * curves behind such motion. Tests build a widget from markup, start an animation and advance
 * frames, then read the text, the sprites or the reported values. Sprite numbers are read back as
 * a string of image names. Several cases depend on exact frame counts, and a frame lasts 0.02
 * seconds.
 */
#include "core/widgets/effects/EasyCurves.h"
#include "core/widgets/numbers/MultyLineProgressBar.h"
#include "core/widgets/numbers/NumberCounter.h"
#include "core/widgets/numbers/NumberUI.h"
#include "core/widgets/numbers/ProgressAnimation.h"
#include "core/widgets/numbers/ProgressLabel.h"
#include "core/widgets/numbers/UILoading.h"
#include "core/widgets/numbers/UINumber.h"
#include "engine/device/Locale.h"
#include "tests/core/CommonWidgetTest.h"

class NumberWidgets : public CommonWidgetTest {
 protected:
  NumberWidgets() { RunFrames(); }  // A first step takes the length of the frame that it is in.

  // From the left.
  static std::vector<Ref<Sprite>> GlyphsOf(const Ref<Component>& number) {
    // Hidden sprites are left out, because a pooled number keeps spare glyphs from longer texts.
    std::vector<Ref<Sprite>> glyphs = number->object->GetAllBelow<Sprite>(SceneObject::Hidden::Skip);
    std::ranges::sort(glyphs, {}, [](const Ref<Sprite>& glyph) { return glyph->object->position.x; });
    return glyphs;
  }

  // Drops "number" from each image name, so digits read as themselves and marks as tokens such as
  // "_comma".
  static std::string Read(const Ref<Component>& number) {
    std::string tokens;
    for (const Ref<Sprite>& glyph : GlyphsOf(number)) tokens += Replace(glyph->image, "number", "");
    return tokens;
  }
};

TEST_F(NumberWidgets, ACountTakesEvenStepsAndEndsOnItsTarget) {
  Ref<Label> label = Show<Label>("<label/>");
  int calls = 0;
  Ref<NumberCounter> counter = NumberCounter::Begin(label, 100, 200, 0.5f, "{0:F0}", 0, {Nobody, [&] { ++calls; }});
  // The first step is taken within Begin, so the label is read before the frame runs: 104, 108 and
  // so on to 200. Half a second gives 25 steps of 4, and the callback runs once for each.
  for (int step = 1; step <= 25; ++step, RunFrames()) EXPECT_EQ(label->text, ToText(100 + 4 * step));
  EXPECT_FALSE(counter->IsCounting());
  EXPECT_EQ(calls, 25);

  // Both ends exceed 32 bits, and the count goes down.
  NumberCounter::Begin(label, 9'999'999'999, 5'000'000'000, 0.1f, "{0:n0}");
  RunSeconds(0.2f);
  EXPECT_EQ(label->text, "5,000,000,000");
  Locale::Current().Set("de_DE");
  // With no duration, the label shows the first value and stays there. The grouping does not
  // follow the German locale.
  NumberCounter::Begin(label, 1250, 0, 0, "{0:n0}");
  EXPECT_EQ(label->text, "1,250");
}

TEST_F(NumberWidgets, ACountWaitsWhileHiddenAndGoesOnFromWhereItWas) {
  Ref<Label> label = Show<Label>("<label/>");
  label->object->Hide();
  NumberCounter::Begin(label, 100, 0, 1, "{0:F0}", 0.5f);
  RunSeconds(2);
  label->object->Show();
  // The delay of 0.5 seconds runs only while the label is shown. The two hidden seconds do not
  // count, so after 0.4 the count has not begun.
  RunSeconds(0.4f);
  EXPECT_EQ(label->text, "100");

  ASSERT_TRUE(RunUntil([&] { return label->text == "50"; }, 1));
  label->object->Hide();
  RunSeconds(2);
  label->object->Show();
  // Showing the label takes the next step at once, from 50 to 48. Time spent hidden is not caught
  // up.
  EXPECT_EQ(label->text, "48");
}

TEST_F(NumberWidgets, ANewCountEndsTheOneThatRuns) {
  Ref<Label> label = Show<Label>("<label/>");
  NumberCounter::Begin(label, 0, 1000, 5);
  // A longer count is still running on the label; if it went on, it would overwrite the 7.
  NumberCounter::Begin(label, 7, 9, 0);
  RunSeconds(0.1f);
  EXPECT_EQ(label->text, "7");

  NumberCounter::Begin(label, 0, 1000, 5);
  NumberCounter::StopCount(label);
  RunSeconds(0.1f);
  // After the stop, no later frame may move the label from its start value.
  EXPECT_EQ(label->text, "0");
}

TEST_F(NumberWidgets, ASpriteNumberGrowsWithItsTextAndEndsAtItsOriginWhenRightAligned) {
  Ref<NumberUI> number = Show<NumberUI>("<NumberUI value='5' align='RIGHT' gap='20'/>");
  EXPECT_EQ(Read(number), "5");
  NumberCounter::Begin(number, 0, 12345, 0.1f, "{0:n0}");
  RunSeconds(0.2f);
  // The one glyph of the 5 has grown to six, with the comma as a sprite of its own.
  EXPECT_EQ(Read(number), "12_comma345");

  number->SetView(123);
  std::vector<Ref<Sprite>> glyphs = GlyphsOf(number);
  ASSERT_EQ(glyphs.size(), 3u);
  // The right edge of the last glyph lies on the origin. Neighbours are 20 apart by the gap
  // setting, so the first glyph starts 40 further left than the last.
  EXPECT_EQ(glyphs[2]->object->position.x, -glyphs[2]->size.x);
  EXPECT_EQ(glyphs[0]->object->position.x, -glyphs[2]->size.x - 40);

  // The digit takes the place of the $ in the pattern.
  number->SetImage("CardNum2_$");
  EXPECT_EQ(GlyphsOf(number)[0]->image, "CardNum2_1");
}

TEST_F(NumberWidgets, ASpriteNumberPopsIn) {
  Ref<NumberUI> number = Show<NumberUI>("<NumberUI/>");
  number->SetAni(88);
  RunSeconds(0.2f);
  EXPECT_EQ(Read(number), "88");
  EXPECT_FLOAT_EQ(number->object->scale.x, 2.9f);
  // Nineteen steps of 0.1 bring the scale from 2.9 to 1, where it must end exactly.
  RunFrames(19);
  EXPECT_EQ(number->object->scale, Vec3::One);
}

TEST_F(NumberWidgets, APooledNumberPutsInTheMarksThatAreSwitchedOn) {
  // A sign appears only if its switch is on, so -100 reads "100". Zero gets the plus. INT32_MIN
  // has no positive counterpart in 32 bits, so its digits need care. With two decimals a whole
  // value counts hundredths, and 5 is padded to 0.05.
  const struct {
    const char* settings;
    int value;
    const char* reads;
  } cases[] = {
      {"useComma='true'", 1234567, "1_comma234_comma567"},
      {"useComma='true'", -100, "100"},
      {"usePlus='true' usePercent='true'", 0, "_plus0_percent"},
      {"useMultiply='true' useMinus='true' useRank='true'", INT32_MIN, "_x_minus2147483648_rank"},
      {"usePoint='true' useComma='true' decimalCnt='2'", 5, "0_point05"},
  };
  for (const auto& one : cases) {
    Ref<UINumber> number = Show<UINumber>(Format("<UINumber {0}/>", one.settings));
    number->SetView(one.value);
    EXPECT_EQ(Read(number), one.reads);
  }

  Ref<UINumber> number = Show<UINumber>("<UINumber useColon='true' usePoint='true' decimalCnt='2'/>");
  number->SetTime(5);
  EXPECT_EQ(Read(number), "00_2p00_2p05");
  // Taken after the longest text. Going to a shorter one and back must reuse the sprites and make
  // no new ones.
  size_t made = number->object->GetAllBelow<Sprite>().size();
  number->usePlus = true;  // Too late.
  number->SetView(12.345f);
  // The further decimals are cut, and the plus switched on after first use does not show.
  EXPECT_EQ(Read(number), "12_point34");
  number->SetTime(5);
  EXPECT_EQ(number->object->GetAllBelow<Sprite>().size(), made);
}

TEST_F(NumberWidgets, AnAnswerThatComesAfterTheScreenHasClosedDoesNoHarm) {
  Ref<SceneObject> screen =
      Show("<object><label/><NumberUI/><UINumber/><progress style='Bar'/><NumberUI hidden='true'/></object>");
  auto label = screen->GetBelow<Label>();
  auto numbers = screen->GetAllBelow<NumberUI>();
  auto pooled = screen->GetBelow<UINumber>();
  auto bar = screen->GetBelow<ProgressBar>();
  // Keeps the life of the closed screen held, as an answer still on its way would, while the
  // components themselves are destroyed.
  Pin waitingAnswer(screen.GetLife());
  screen->DestroyNow();

  NumberCounter::Begin(label, 0, 100, 1);
  // Going from six digits to seven would need another glyph, so a count that still ran would leave
  // a stray sprite behind for the last check to find.
  for (const Ref<NumberUI>& number : numbers) NumberCounter::Begin(number, 123456, 1234567, 1);
  NumberCounter::Begin(pooled, 111, 222, 1);
  ProgressAnimation::Go(bar, 1, 1);
  RunFrames(2);
  EXPECT_FALSE(player.Find("Sprite"));
}

TEST_F(NumberWidgets, ABarMovesEvenlyAndEndsEvenWhenItsTargetLiesBeyondIt) {
  Ref<ProgressBar> bar = Show<ProgressBar>("<progress style='Bar'/>");
  std::vector<float> told;
  Action<float> listen{Nobody, [&](float value) { told.push_back(value); }};
  EXPECT_EQ(ProgressAnimation::Go(bar, 0.8f, 0.2f, 0.6f, listen), 0.6f);
  RunSeconds(1);
  EXPECT_EQ(told.front(), 0.8f);
  // Entry 0 is the start value. Fifteen frames are 0.3 of the 0.6 seconds, so the bar is halfway
  // between 0.8 and 0.2.
  EXPECT_NEAR(told[15], 0.5f, 1e-4f);
  EXPECT_EQ(told.back(), 0.2f);

  ProgressAnimation::Go(bar, 1.5f, 0.2f, listen);
  RunSeconds(0.3f);
  told.clear();
  RunFrames(5);
  // The value cannot reach 1.5, yet the animation must end by time and stop telling the listener.
  EXPECT_THAT(told, ElementsAre());

  bar->object->Hide();
  // A hidden bar is not animated: the call returns 0 and the value stays at the 1 where the last
  // run was clamped.
  EXPECT_EQ(ProgressAnimation::Go(bar, 0, 0.5f, 1), 0);
  EXPECT_EQ(bar->Value(), 1);
}

TEST_F(NumberWidgets, ALapFillsOverTheOneBefore) {
  auto bar = Show<MultyLineProgressBar>(
      "<MultyLineProgressBar style='LapBar' m_progressSprites='A B C' defaultBackGround='Dark'/>");
  // Each of the three sprites covers a third. At 0.5 the bar is 1.5 laps on, so B is half full
  // over A. A lap just completed shows as the next one empty, except at the end, where the last
  // sprite stays full; 4 is treated as 1.
  const struct {
    float value;
    const char *front, *back;
    float filled;
  } cases[] = {
      {0, "A", "Dark", 0}, {1 / 3.0f, "B", "A", 0}, {0.5f, "B", "A", 0.5f}, {1, "C", "B", 1}, {4, "C", "B", 1}};
  for (const auto& one : cases) {
    MultyLineProgressAnimation::Go(bar, one.value, 0.1f);
    RunSeconds(0.2f);
    EXPECT_EQ(bar->foreground->image, one.front);
    EXPECT_EQ(player.Find<Sprite>("background")->image, one.back);
    EXPECT_FLOAT_EQ(bar->foreground->amount, one.filled);
  }
}

TEST_F(NumberWidgets, PercentagesAreCutNotRounded) {
  Show<ProgressLabel>("<ProgressLabel text='Old'/>")->OnProgressValueToPercentage(0.999f);
  Show<ProgressLabel>("<ProgressLabel text='Drill' m_useDefaultText='true'/>")->OnProgressValueToPercentage(0.5f);
  RunFrames();
  EXPECT_THAT(player.Texts(UI().defaultTrans), ElementsAre("99%", "Drill (50%)"));

  auto gauge =
      Show<UILoading>("<UILoading><progress name='uiGauge' style='Bar'/><NumberUI name='percentUI'/></UILoading>");
  gauge->object->Hide();
  gauge->LoadingPercent(1.5f);
  // Reporting progress also brings the hidden gauge back, and 1.5 is limited to 100 percent.
  EXPECT_TRUE(gauge->object->IsShown());
  EXPECT_EQ(Read(gauge->object->GetBelow<NumberUI>()), "100_percent");
}

TEST(EasyCurvesTest, PassThroughTheirKnownPoints) {
  using namespace EasyCurves;
  // share is the part of the way from start to end. linear holds at 1 beyond the end, while
  // easeInQuad goes on and gives 4 at t = 2. The exponential curves miss their ends by 2 to the
  // power of -10, or 0.000977.
  const struct {
    float (*curve)(float, float, float);
    float t, share;
  } cases[] = {
      {linear, 1.5f, 1},
      {spring, 0.5f, 1.0510f},
      {easeInQuad, 2, 4},
      {easeInOutQuad, 0.75f, 0.875f},
      {easeOutCubic, 0.5f, 0.875f},
      {easeInOutQuart, 0.25f, 0.03125f},
      {easeOutQuint, 0.5f, 0.96875f},
      {easeInOutSine, 0.25f, 0.1464f},
      {easeInExpo, 0, 0.000977f},
      {easeOutExpo, 1, 0.999023f},
      {easeInOutCirc, 0.75f, 0.9330f},
      {easeOutBounce, 0.5f, 0.765625f},
      {easeInOutBounce, 0.5f, 0.5f},
      {easeInBounce, 0.2f, 0.06f},
      {easeInBack, 0.5f, -0.0877f},
      {easeInOutBack, 0.75f, 1.0997f},
      {easeInElastic, 0.85f, -0.3536f},
      {easeOutElastic, 0.15f, 1.3536f},
      {easeInOutElastic, 0.575f, 1.1768f},
      {easeInElastic, 0, 0},
  };
  // Runs each curve from 3 to 7, so the expected value is 3 + 4 * share. The printed number is the
  // row of the case.
  for (const auto& one : cases) EXPECT_NEAR(one.curve(3, 7, one.t), 3 + 4 * one.share, 4e-4f) << &one - cases;
  // Angles take the short way round, so the result may lie outside the two inputs: halfway from
  // 350 to 10 is 360.
  EXPECT_EQ(clerp(350, 10, 0.5f), 360);
  EXPECT_EQ(clerp(10, 350, 0.5f), 0);
  EXPECT_EQ(punch(1, 1), 0);
}
