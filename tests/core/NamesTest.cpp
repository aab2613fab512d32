/*
 * Checks the stripping of typed names and the separate rule that decides whether a text can serve
 * as a name.
 */
#include <gtest/gtest.h>

#include "core/common/Names.h"

TEST(Names, ANameLosesOnlyTheListedCharacters) {
  const std::pair<const char*, const char*> cases[] = {
      {"A c e", "Ace"},
      {"A\U0001F600ce\U0001F7FF", "Ace"},
      {"\u2694Ace\uE000\uFFFD", "Ace"},
      {"\u26BE홈런\U0001F94E", "\u26BE홈런\U0001F94E"},
  };
  // Besides the space passed here, the listed emoji and private characters disappear, while both
  // balls and Hangul stay.
  for (auto [typed, kept] : cases) EXPECT_EQ(Common::GetInputString(typed, " "), kept);
}

TEST(Names, HaveWhatEveryPlayerCanSee) {
  for (const char* good : {"Ace★", "Jo♥", "Team™", "José", "e\u0301t", "홈런①", "フクロウ・ズ", "𠮷田", "[b]+~$"}) {
    EXPECT_TRUE(Common::CanBeAName(good)) << good;
  }
  // Stricter than the stripping above: the baseball is refused here, and so is a heart once a
  // variation selector follows it.
  for (const char* bad : {"", "Ace⚾", "Ace😀", "Big Jo", "鈴木　一朗", "A\u00A0ce", "A\u200Bce", "\u3164\u3164",
                          "A\u0001ce", "\xFF\xFE", "\uE000ce", "Jo♥\uFE0F"}) {
    EXPECT_FALSE(Common::CanBeAName(bad)) << bad;
  }
}
