/*
 * Pins down the text helpers at their edges: empty pieces, needles that occur in their own
 * replacement, letters beyond ASCII, and malformed hex or Base64, which must come back as no
 * value.
 */
#include "engine/base/Strings.h"
#include "tests/support/Test.h"

namespace {

using Pieces = std::vector<std::string>;

std::vector<uint8_t> Octets(std::string_view text) { return {text.begin(), text.end()}; }

TEST(Strings, SplitKeepsEmptyPiecesUnlessTold) {
  EXPECT_EQ(Split(",a,,b,", ','), (Pieces{"", "a", "", "b", ""}));
  EXPECT_EQ(Split(",a,,b,", ',', EmptyPieces::Drop), (Pieces{"a", "b"}));
  EXPECT_EQ(Split("", ','), Pieces{""});
  // The separator counts as a whole, so a lone \r stays inside its piece.
  EXPECT_EQ(Split("a\r\nb\rc", "\r\n"), (Pieces{"a", "b\rc"}));
}

TEST(Strings, ReplaceEndsWhateverItIsGiven) {
  // The search goes on behind the inserted text; otherwise "aa" for "a" would never end. An empty
  // needle changes nothing.
  EXPECT_EQ(Replace("aaa", "a", "aa"), "aaaaaa");
  EXPECT_EQ(Replace("aaa", "aa", ""), "a");
  EXPECT_EQ(Replace("abc", "", "x"), "abc");
}

TEST(Strings, TrimAndCaseTouchOnlyAscii) {
  EXPECT_EQ(Trim(" \t à b\r\n"), "à b");
  EXPECT_EQ(Trim("  "), "");
  // @ and [ stand directly beside A and Z, so a range that is off by one would show here.
  EXPECT_EQ(ToLower("@AZ[É"), "@az[É");
  EXPECT_EQ(ToUpper("`az{é"), "`AZ{é");
  EXPECT_TRUE(EqualsIgnoringCase("Content-Type", "content-TYPE"));
  // These two differ by 0x20, just as a letter's two cases do, but are not letters.
  EXPECT_FALSE(EqualsIgnoringCase("[", "{"));
}

TEST(Strings, HexGoesBothWays) {
  const std::vector<uint8_t> bytes{0x00, 0x9f, 0xa0, 0xff, 0x10};
  EXPECT_EQ(ToHex(bytes), "009fa0ff10");
  EXPECT_EQ(FromHex("009FA0ff10"), bytes);
  for (const char* text : {"0", "0g", "00 11"}) EXPECT_FALSE(FromHex(text)) << text;
}

TEST(Strings, Base64GoesBothWays) {
  const std::pair<const char*, const char*> cases[] = {
      {"", ""}, {"b", "Yg=="}, {"ba", "YmE="}, {"bat", "YmF0"}, {"batter!", "YmF0dGVyIQ=="}, {"\xfb\xff\xfe", "+//+"},
  };
  for (const auto& [plain, encoded] : cases) {
    EXPECT_EQ(ToBase64(Octets(plain)), encoded);
    EXPECT_EQ(FromBase64(encoded), Octets(plain));
  }
  EXPECT_EQ(FromBase64("YmF0\r\ndGVy\n"), Octets("batter"));
  for (const char* text : {"Yg", "Y===", "====", "Yg==Yg==", "Ym-0"}) EXPECT_FALSE(FromBase64(text)) << text;
}

}  // namespace
