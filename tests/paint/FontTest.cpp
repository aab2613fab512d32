/*
 * Checks the named fonts for the characters they have, their measures and their rendering. A font
 * also draws characters borrowed from elsewhere, so several tests compare fonts with each other:
 * whether they have the same characters, whether a language gets its own glyph, and whether
 * borrowed strokes are bold enough.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "engine/paint/Font.h"

namespace {

TEST(Font, EveryFontWritesEveryLanguageOfTheGame) {
  for (const char* name : {"EN", "KR", "JP", "TW", "Display", "DisplayEN", "DisplayJP", "Headline", "HeadlineEN",
                           "HeadlineJP", "Unknown"}) {
    const Font& font = Font::Named(name);
    for (char32_t character : std::u32string_view(U"Añ¿야구やキ球體")) {
      // The plus prints the character's number, as C++20 does not allow a char32_t to be streamed.
      EXPECT_TRUE(font.Has(character)) << name << " " << +character;
      EXPECT_GT(font.Render(character, 24).width, 4);
    }
    EXPECT_FALSE(font.Has(U'😀'));
  }
}

TEST(Font, WhatOneDrawsTheOthersDrawToo) {
  const Font& english = Font::Named("EN");
  // The last of these lies beyond U+FFFF, so a lookup cut to 16 bits would miss it.
  EXPECT_TRUE(english.Has(U'★') && english.Has(U'♥') && english.Has(U'𠮷'));
  for (const char* name :
       {"KR", "JP", "TW", "Display", "DisplayEN", "DisplayJP", "Headline", "HeadlineEN", "HeadlineJP"}) {
    for (char32_t character = 0x2000; character < 0x3400; ++character) {
      EXPECT_EQ(Font::Named(name).Has(character), english.Has(character)) << name << " " << +character;
    }
  }
}

TEST(Font, ALanguageMayDrawACharacterInItsOwnWay) {
  for (const char* name : {"Display", "Headline"}) {
    const Font& common = Font::Named(name);
    // The same address: where a language has no variant, the common font itself comes back.
    EXPECT_EQ(&Font::Named(name, "TW"), &common);
    for (auto [language, character] : {std::pair{"JP", U'直'}, {"EN", U'런'}}) {
      const Font& own = Font::Named(name, language);
      EXPECT_NE(own.Render(character, 60).coverage, common.Render(character, 60).coverage) << name << language;
    }
  }
}

TEST(Font, MeasuresAreProportionalToTheSize) {
  const Font& font = Font::Named("EN");
  EXPECT_FLOAT_EQ(font.Advance('W', 13) * 3, font.Advance('W', 39));
  EXPECT_FLOAT_EQ(font.Advance(U'球', 20), 20);
  EXPECT_LT(font.Kerning('A', 'V', 40), 0);
  EXPECT_EQ(font.Kerning('A', U'球', 40), 0);
  EXPECT_NEAR(font.Render('H', 100).top, font.Metrics(100).capHeight, 1);
}

TEST(Font, BorrowedCharactersAreAboutAsBoldAsTheFontsOwn) {
  // Adds up the coverage along the middle row, so soft edges count in part: 128, 255, 255 and 127
  // make a stroke 3 pixels wide. It works because both characters measured below are a single
  // upright stroke.
  auto strokeWidth = [](const Font& font, char32_t upright) {
    const Font::Glyph glyph = font.Render(upright, 200);
    auto row = glyph.coverage.begin() + glyph.height / 2 * glyph.width;
    return std::accumulate(row, row + glyph.width, 0) / 255.0;
  };
  for (const char* name : {"EN", "KR", "JP", "TW", "Display", "DisplayJP", "Headline", "HeadlineJP"}) {
    const Font& font = Font::Named(name);
    EXPECT_GT(strokeWidth(font, U'丨') / strokeWidth(font, 'l'), 0.65) << name;
  }
}

TEST(Font, AnOutlineGrowsAGlyphOnEverySide) {
  const Font& font = Font::Named("EN");
  const Font::Glyph plain = font.Render('I', 40);
  const Font::Glyph fat = font.Render('I', 40, 3);
  // An outline of 3 adds 3 pixels on each side and so 6 to the width. The value of top is counted
  // upwards and therefore grows.
  EXPECT_EQ(fat.left, plain.left - 3);
  EXPECT_EQ(fat.top, plain.top + 3);
  EXPECT_EQ(fat.width, plain.width + 6);
  EXPECT_EQ(fat.coverage.at(fat.height / 2 * fat.width + fat.width / 2), 255);
  EXPECT_TRUE(font.Render(' ', 40, 3).coverage.empty());
}

}  // namespace
