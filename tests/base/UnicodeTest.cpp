/*
 * Checks conversion between UTF-8, UTF-16 and code points, and the text operations that need
 * Unicode's own tables: counting what a reader sees as one character, comparing by language,
 * folding case and encoding domains. Bad input is replaced when converted, but refused as a
 * domain.
 */
#include "engine/base/Unicode.h"
#include "tests/support/Test.h"

namespace {

TEST(Unicode, ConvertsBetweenEncodings) {
  const std::string text = "aé한\U0001F600";
  EXPECT_EQ(Unicode::ToCodePoints(text), U"aé한\U0001F600");
  EXPECT_EQ(Unicode::FromCodePoints(U"aé한\U0001F600"), text);
  EXPECT_EQ(Unicode::ToUtf16(text), u"aé한\U0001F600");
  EXPECT_EQ(Unicode::FromUtf16(u"aé한\U0001F600"), text);
}

TEST(Unicode, ReplacesBadBytesAndKeepsTheirNeighbours) {
  // A sequence cut short becomes one replacement mark, while bytes that can never form a character
  // become one each: two for the overlong slash, three for the surrogate. The neighbours x and y
  // must survive.
  const std::pair<const char*, const char32_t*> cases[] = {
      {"x\xFFy", U"x\uFFFDy"},
      {"x\xE2\x82", U"x\uFFFD"},                // cut short
      {"\xC0\xAFy", U"\uFFFD\uFFFDy"},          // "/" in two bytes
      {"\xED\xA0\x80", U"\uFFFD\uFFFD\uFFFD"},  // half of a surrogate pair
  };
  for (const auto& [bytes, codePoints] : cases) {
    EXPECT_EQ(Unicode::ToCodePoints(bytes), codePoints);
    EXPECT_FALSE(Unicode::IsValid(bytes));
  }
  // The replacement mark itself is valid text, so finding one does not prove that the input was
  // bad.
  EXPECT_TRUE(Unicode::IsValid("\uFFFD"));
  EXPECT_EQ(Unicode::FromUtf16(std::u16string{0xD83D, u'x'}), "\uFFFDx");
}

TEST(Unicode, CountsANameInTwoWays) {
  // Jose with two combining marks has 4 elements but 6 units, and two emoji have 2 elements but 4
  // units. A mark with no letter before it counts as an element of its own.
  const struct {
    const char* name;
    size_t elements, units;
  } cases[] = {
      {"", 0, 0}, {"야구왕", 3, 3}, {"Jose\u0301\u0323", 4, 6}, {"\U0001F600\U0001F600", 2, 4}, {"\u0301a", 2, 2},
  };
  for (const auto& [name, elements, units] : cases) {
    EXPECT_EQ(Unicode::TextElementCount(name), elements) << name;
    EXPECT_EQ(Unicode::Utf16Length(name), units) << name;
  }
  EXPECT_EQ(Unicode::TextElements("e\u0301x"), (std::vector<std::string>{"e\u0301", "x"}));
}

TEST(Unicode, WordsHaveLettersOfAnyScript) {
  for (char32_t character : std::u32string_view(U"aÉ한7٣_\u0301")) EXPECT_TRUE(Unicode::IsWordCharacter(character));
  // One half is a number but not a digit, so it is no part of a word, unlike the 7 and the Arabic
  // digit above.
  for (char32_t character : std::u32string_view(U"@- ½\U0001F600")) EXPECT_FALSE(Unicode::IsWordCharacter(character));
}

TEST(Unicode, OrdersNamesAsReadersDo) {
  // By bytes "Bat" would come first, as capitals precede small letters.
  EXPECT_LT(Unicode::Compare("ace", "Bat"), 0);
  EXPECT_LT(Unicode::Compare("", "a"), 0);
  EXPECT_EQ(Unicode::Compare("é", "e\u0301"), 0);
  // German sorts Ä with A, Swedish puts it after Z, so the same pair changes order with the
  // language.
  EXPECT_LT(Unicode::Compare("Ärger", "Zone", "de"), 0);
  EXPECT_GT(Unicode::Compare("Ärger", "Zone", "sv-SE"), 0);
}

TEST(Unicode, FoldsTheCaseOfEveryScript) {
  // The Greek name ends in a sigma with a form of its own, which plain lower-casing of the
  // capitals can miss.
  for (auto [one, other] :
       {std::pair{"ÑANDÚES", "ñandúes"}, {"ΝΊΚΟΣ", "Νίκος"}, {"ИГОРЬ", "Игорь"}, {"ＯＷＬ", "ｏｗｌ"}}) {
    EXPECT_EQ(Unicode::FoldCase(one), Unicode::FoldCase(other));
  }
  EXPECT_EQ(Unicode::FoldCase("Íñigo 김 日本"), "íñigo 김 日本");
}

TEST(Unicode, MapsDomainsToAscii) {
  EXPECT_EQ(Unicode::DomainToAscii("Bücher.example"), "xn--bcher-kva.example");
  // An empty label, a label one longer than the 63 allowed, and a name far too long.
  for (const std::string& domain :
       {std::string(), std::string("a..example"), std::string(64, 'a'), std::string(999, 'a')}) {
    EXPECT_FALSE(Unicode::DomainToAscii(domain)) << domain;
  }
}

}  // namespace
