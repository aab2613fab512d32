/*
 * Checks the helpers that turn values into the texts on the screen: numbers, colours, user ids,
 * times gone by and countdowns. Most cases are plain calls compared with literals, but the
 * countdown runs on a label and needs the fixture's clock to move.
 */
#include "app/common/ClubPeople.h"
#include "app/common/Texts.h"
#include "core/RemainTime.h"
#include "core/common/Countdowns.h"
#include "core/common/UserIds.h"
#include "core/settings/LanguageSettings.h"
#include "engine/device/Locale.h"
#include "engine/widgets/Label.h"
#include "tests/support/GameTest.h"

namespace {

class TextsTest : public GameTest {
 protected:
  Ref<Label> label = SceneObject::Make()->Add<Label>();
};

TEST_F(TextsTest, TheGlyphCheckFindsWhatTheFontCannotDraw) {
  // A letter followed by a combining accent passes, while U+13000, which lies beyond the 16-bit
  // range, does not.
  EXPECT_TRUE(Common::CheckCharacter("Jose\u0301", label));
  EXPECT_FALSE(Common::CheckCharacter("Jo\U00013000se", label));
}

TEST_F(TextsTest, NumbersAreGroupedAsTheGamesLanguageWritesThem) {
  EXPECT_EQ(Common::GetNumberFormat(1234567), "1,234,567");
  // Fractions are rounded, so 1999.5 becomes 2,000, and an empty optional gives an empty text
  // instead of a zero.
  EXPECT_EQ(Common::GetNumberFormat(std::optional(1999.5)), "2,000");
  EXPECT_EQ(Common::GetNumberFormat(std::optional<int>()), "");
  Locale::Current().Set("de_DE");
  EXPECT_EQ(Common::GetNumberFormat(1234567), "1,234,567") << "on a German phone";
  LanguageSettings::SetCurrent(Zez::Language::Spanish);
  EXPECT_EQ(Common::GetNumberFormat(int64_t{-1234567}), "-1,234,567");
  EXPECT_EQ(Common::ColorToString(Color::Hex(0x0AC23C)), "0ac23c");
}

TEST_F(TextsTest, UserIdsComeBackFromTheirText) {
  // Even a small id fills all twelve characters. At five bits each they hold 60 bits, which is why
  // 1 << 60 is the first id refused below.
  EXPECT_THAT(Common::SuidToString(12345, 4), testing::MatchesRegex("[2-Z]{4}-[2-Z]{4}-[2-Z]{4}"));
  for (int64_t suid : {int64_t{0}, int64_t{12345}, (int64_t{1} << 60) - 1}) {
    for (int dash : {0, 4, 5}) EXPECT_EQ(Common::StringToSuid(Common::SuidToString(suid, dash)), suid);
  }
  EXPECT_THROW(Common::SuidToString(-1), Failure);
  EXPECT_THROW(Common::SuidToString(int64_t{1} << 60), Failure);
  // Four characters are too few, and the text is refused instead of being read as a small id.
  EXPECT_THROW(Common::StringToSuid("2345"), Failure);
}

// Units are cut off and not rounded: 23 hours 59 minutes is still 23h. Below a minute the two
// helpers differ, one saying "0m ago" and the other nothing.
TEST_F(TextsTest, TimeThatHasPassedIsToldInItsLargestUnit) {
  const std::tuple<TimeSpan, const char*, const char*> cases[] = {
      {TimeSpan::FromSeconds(59), "0m ago", ""},
      {TimeSpan::FromMinutes(59), "59m ago", "59m ago"},
      {TimeSpan::FromParts(0, 23, 59, 0), "23h ago", "23h ago"},
      {TimeSpan::FromParts(1, 5, 0, 0), "1d ago", "1d ago"},
  };
  for (auto [time, ago, lastSeen] : cases) {
    EXPECT_EQ(Common::GetTimeAgo(time), ago);
    EXPECT_EQ(Common::GetLastSeen(false, time), lastSeen);
    EXPECT_EQ(Common::GetLastSeen(true, time), "Online");
  }
}

TEST_F(TextsTest, ACountdownShowsThenWaitsAndNeverShowsItsZero) {
  int ends = 0;
  label->Start(
      Common::Co_RemainTimeSimple(label, New<RemainTime>(TimeSpan::FromSeconds(2)), {Nobody, [&] { ++ends; }}));
  // Already there before any time has run, so the first text is set as the countdown starts.
  EXPECT_EQ(label->text, "00:02");
  RunSeconds(1.9f);
  EXPECT_EQ(ends, 0);
  // Runs to 4.9 seconds in all, well past the end. The label keeps 00:01, and the callback has
  // come once.
  RunSeconds(3);
  EXPECT_EQ(label->text, "00:01");
  EXPECT_EQ(ends, 1);
}

}  // namespace
