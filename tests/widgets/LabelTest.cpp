/*
 * Checks how labels turn text into letters: which tags are read and which are printed, what colour
 * each letter gets, where lines break, and how size and box affect each other. The line tests ask
 * the typesetting directly through Lines; the others change one label and read its printed text or
 * size back at once, without running a frame.
 */
#include "engine/base/Unicode.h"
#include "engine/paint/Font.h"
#include "tests/widgets/WidgetTest.h"

namespace {

struct LabelTest : WidgetTest {
  // In a box that many ems wide.
  static std::vector<std::string> Lines(std::string text, float ems) {
    // The font size is 10, so 4.5 ems make a box of 45. With Overflow::Grow the letters keep their
    // size and the lines are left to grow downwards.
    Typesetting::Order order{text, &Font::Named("TW"), 10, {ems * 10, 0}, {}, 0, Overflow::Grow};
    std::vector<std::string> lines;
    for (const auto& line : Typesetting::Of(order).lines) {
      lines.emplace_back();
      for (const auto& letter : line.letters) Unicode::Append(lines.back(), letter.codePoint);
    }
    return lines;
  }

  // Made anew for each test, so a test starts with an empty label in its default style.
  Ref<Label> label = Open<Label>("<label/>");
};

TEST_F(LabelTest, PrintsWhatIsNeitherATagNorMissingFromTheFont) {
  // A bracket that isn't a known tag is printed as it stands, "\r\n" becomes one break, and the
  // private character without a glyph vanishes.
  for (auto [text, printed] : {std::pair{"[c][ff0000]a[-][/c][b]b[/b][11223344]c[-][-]", "abc"},
                               {"[SP] [ff00] [gggggg] [", "[SP] [ff00] [gggggg] ["},
                               {"one\r\n\ntwo", "one\n\ntwo"},
                               {"홈런 野球 ñ\U000F0000", "홈런 野球 ñ"},
                               {"", ""}}) {
    label->text = text;
    EXPECT_EQ(label->PrintedText(), printed);
  }
  label->text = "[b]x";
  label->markup = false;
  EXPECT_EQ(label->PrintedText(), "[b]x");
}

TEST_F(LabelTest, TagColoursNestAndMultiplyUnlessTheyReplace) {
  label->color = {0.5f, 0.5f, 0.5f, 0.5f};
  // The red is multiplied by the label's grey to 0.5. Within [c] the green replaces it and stays
  // at 1, though the alpha is still the label's. Each [-] returns to the colour before, so "c" is
  // red again and "d" plain.
  label->text = "[ff0000]a[c][00ff00]b[-][/c]c[-]d";
  std::vector<Color> colors;
  for (const auto& flat : Drawn()) colors.push_back(std::get<Letter>(flat.shape).top);
  EXPECT_THAT(colors,
              ElementsAre(Color{0.5f, 0, 0, 0.5f}, Color{0, 1, 0, 0.5f}, Color{0.5f, 0, 0, 0.5f}, label->color));
}

TEST_F(LabelTest, DisabledCaptionsLookAlike) {
  auto drawnColor = [&] { return std::get<Letter>(Drawn().at(0).shape).top; };
  label->text = "[c][ff0000]a";
  TouchArea::Of(label->object)->interactable = false;
  const Color disabled = drawnColor();
  EXPECT_LT(disabled.a, 0.5f);
  // The tag's colour would replace the label's if it were enabled. Disabled, brown and red have to
  // give the same result.
  label->text = "[c][3A2400]a";
  EXPECT_EQ(drawnColor(), disabled);
}

TEST_F(LabelTest, LinesBreakAsEachScriptExpects) {
  EXPECT_THAT(Lines("ball four walks", 4.5f), ElementsAre("ball four ", "walks"));
  EXPECT_THAT(Lines("ninth-inning", 3), ElementsAre("ninth-", "inning"));
  EXPECT_THAT(Lines("a Co-op", 3), ElementsAre("a ", "Co-op"));
  EXPECT_THAT(Lines("끝내기 홈런입니다", 6), ElementsAre("끝내기 ", "홈런입니다"));
  // Three characters fit, but a full stop or closing bracket may not begin a line and an opening
  // one may not end it, so their neighbours move with them.
  EXPECT_THAT(Lines("九回裏。「満塁」", 3.2f), ElementsAre("九回", "裏。", "「満", "塁」"));
  EXPECT_THAT(Lines("鉄工所アンビルズ", 7), ElementsAre("鉄工所", "アンビルズ"));
  EXPECT_THAT(Lines("ホームラン・ダービー", 7), ElementsAre("ホームラン・", "ダービー"));
  // Five would fit, but then the long mark would begin the second line, so ダ goes down with it.
  EXPECT_THAT(Lines("サラマンダーズ", 5), ElementsAre("サラマン", "ダーズ"));
  // A line takes at least one letter, even if the box is narrower than that.
  EXPECT_THAT(Lines("WW", 0.1f), ElementsAre("W", "W"));
  EXPECT_EQ(Lines("GG" + std::string(46, '!'), 5).size(), 3);
  // The run of long marks is itself too long for a line, so here one of them does begin the next.
  EXPECT_THAT(Lines("ゴーーーーール！", 4), ElementsAre("ゴーーー", "ーール！"));
}

TEST_F(LabelTest, ItsSizeFollowsEachChangeInTheSameCall) {
  label->text = "Bottom of the ninth, two outs";
  Vec2 free = label->Size();
  EXPECT_EQ(free.y, label->fontSize);
  label->size = free;
  // Compared exactly: a rounding error in the width would break or shrink the text in a box made
  // to measure.
  EXPECT_EQ(label->PrintedSize(), free) << "a box of its own size holds it";

  label->size.x = free.x * 0.7f;
  EXPECT_EQ(label->PrintedText(), label->text);
  EXPECT_LE(label->PrintedSize().x, label->size.x);
  // The box is only one line high, so the text gets smaller to fit.
  EXPECT_LT(label->PrintedSize().y, free.y);

  label->overflow = Overflow::Clamp;
  EXPECT_THAT(label->PrintedText(), testing::AllOf(testing::StartsWith("Bottom of"), testing::EndsWith("…")));
  EXPECT_LE(label->PrintedSize().x, label->size.x);

  label->overflow = Overflow::Grow;
  EXPECT_GT(label->Size().y, 2 * free.y);
}

TEST_F(LabelTest, InASingleLineSquareLettersGetNarrowerBeforeTheyGetMuchSmaller) {
  const auto sizeOf = [this](const char* text, int lines) {
    label->text = text;
    label->lines = lines;
    // Without a size the text is measured at its free width, and the box is then made 0.6 of that.
    label->size = {};
    label->size = {label->PrintedSize().x * 0.6f, 200};
    EXPECT_EQ(label->PrintedText(), text);
    EXPECT_LE(label->PrintedSize().x, label->size.x);
    return label->PrintedFontSize() / label->fontSize;
  };
  EXPECT_LT(sizeOf("Pennywhistle", 1), 0.65f);
  // Plain shrinking would end near 0.6, as for the Latin word. Square letters are also squeezed in
  // width, so they stay above 0.75.
  EXPECT_GT(sizeOf("ペニーホイッスル", 1), 0.75f);
  EXPECT_GT(sizeOf("홈런왕페니휘슬", 1), 0.75f);
  EXPECT_EQ(sizeOf("逆転満塁本塁打", 2), 1) << "there it has a second line";
}

TEST_F(LabelTest, ShrinksRatherThanLeaveOneCharacterAlone) {
  // Seven square characters don't fit into 6.4 ems, and a break would leave the last one alone.
  // Shrinking to about 6.4 / 7 = 0.91 avoids that. The eighth character below makes a second line
  // of two, so the full size stays.
  label->size = {6.4f * label->fontSize, 100};
  for (const char* text : {"九回裏二死満塁", "九回裏に満塁。"}) {
    label->text = text;
    EXPECT_EQ(label->PrintedSize().y, label->PrintedFontSize()) << "it is a single line";
  }
  label->text = "九回裏二死満塁打";
  EXPECT_EQ(label->PrintedFontSize(), label->fontSize);
}

TEST_F(LabelTest, ShrinksRatherThanSplitAWordOrLoseALine) {
  label->text = "Championship";
  label->size = {label->Size().x * 0.8f, 500};
  EXPECT_LT(label->PrintedSize().y, label->fontSize);
  label->text = "ChampionshipChampionship";
  // The box holds 0.8 of one word, so the doubled word has to be split anyway and shrinking would
  // gain nothing.
  EXPECT_EQ(label->PrintedFontSize(), label->fontSize) << "it breaks at any size";

  label->text = "A\nB";
  // The break is part of the text, so both lines are printed even where one is asked for.
  label->lines = 1;
  EXPECT_EQ(label->PrintedText(), "A\nB");
}

}  // namespace
