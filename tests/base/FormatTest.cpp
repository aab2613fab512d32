/*
 * Checks how values become text through patterns and placeholders, and how text becomes numbers
 * again. FormatValue handles one value with one pattern, Format fills whole sentences, and the
 * Parse functions return nothing for text they do not accept in full.
 */
#include <limits>

#include "engine/base/Enum.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "tests/support/Test.h"

namespace {

ENUM(Hand, int8_t, Left = 1, Right)

TEST(Format, WritesNumbersByPattern) {
  // Ties are rounded away from zero, judged by the shortest decimal text: 2.675 is stored slightly
  // lower but still gives 2.68. A result that rounds to zero loses its minus sign. Hexadecimal
  // digits follow the width of the type, so -1 is ff as int8_t and sixteen F as int64_t. A pattern
  // that means nothing falls back to the plain number.
  const struct {
    FormatArgument value;
    const char* pattern;
    const char* text;
  } cases[] = {
      {1234567, "n0", "1,234,567"},
      {-999, "n0", "-999"},
      {0, "n0", "0"},
      {999.5, "n0", "1,000"},
      {1234, "N", "1,234.00"},
      {INT64_MIN, "n0", "-9,223,372,036,854,775,808"},
      {UINT64_MAX, "", "18446744073709551615"},
      {7, "D2", "07"},
      {-7, "d3", "-007"},
      {123, "D2", "123"},
      {2.5, "F0", "3"},
      {-2.5f, "F0", "-3"},
      {0.5, "F0", "1"},
      {0.05, "F0", "0"},
      {2.675, "f2", "2.68"},
      {0.0005f, "f3", "0.001"},
      {-0.0004, "f3", "0.000"},
      {1.0f / 3, "f3", "0.333"},
      {10, "X2", "0A"},
      {int8_t(-1), "x", "ff"},
      {int64_t(-1), "X", "FFFFFFFFFFFFFFFF"},
      {0.256, "P1", "25.6 %"},
      {1234.5678, "G6", "1234.57"},
      {1.5, "0.##", "1.5"},
      {1.999, "0.##", "2"},
      {0.3125, ".000", ".313"},
      {5, "00", "05"},
      {1234.5, "#,##0.00", "1,234.50"},
      {0.125, "+0.0%", "+12.5%"},
      {411.08f, "", "411.08"},
      {100000.0f, "", "100000"},
      {0.0, "", "0"},
      {0.0001, "", "0.0001"},
      {1.5e-7, "", "1.5E-07"},
      {1e20, "", "1E+20"},
      {std::numeric_limits<float>::quiet_NaN(), "f3", "NaN"},
      {-std::numeric_limits<double>::infinity(), "n0", "-Infinity"},
      {Decimal::FromUnits(490, 2), "", "4.90"},
      {Decimal::FromUnits(12345, 1), "n0", "1,235"},
      {12, "?", "12"},
  };
  for (const auto& [value, pattern, text] : cases) EXPECT_EQ(FormatValue(value, pattern), text) << pattern;
}

TEST(Format, TakesEveryKindOfValue) {
  EXPECT_EQ(Format("{0} {1} {2} {3} {4}", int8_t(65), uint8_t(66), 'C', true, false), "65 66 C True False");
  // An absent Text writes nothing, so {3} leaves no trace at either end.
  EXPECT_EQ(Format("{3}{2}{1}{0}{3}", "a", std::string("b"), Text("c"), Text()), "cba");
  EXPECT_EQ(Format("{0} {1}", Hand::Right, Hand(9)), "Right 9");
  // The hh is the twelve-hour clock, which turns 18 into 06; MM is the month and mm the minute.
  EXPECT_EQ(Format("[{0:yy/MM/dd hh:mm:ss}] {1}", DateTime::FromParts(2024, 3, 9, 18, 5, 7), TimeSpan::FromMinutes(90)),
            "[24/03/09 06:05:07] 01:30:00");
}

// A positive width pads on the left and a negative one on the right. The é takes two bytes in
// UTF-8 but counts as one character, so width 3 adds two spaces.
TEST(Format, AlignsByCharactersNotBytes) {
  EXPECT_EQ(Format("[{0,5}][{0,-4:D3}][{0, 1}][{1,3}]", 42, "é"), "[   42][042 ][42][  é]");
}

TEST(Format, UsesTheSeparatorsOfAStyle) {
  EXPECT_EQ(Format(NumberStyle{".", ","}, "{0:N} {1}", 1234567.891, 0.5f), "1.234.567,89 0,5");
}

TEST(Format, LeavesWhatItCannotFill) {
  for (const char* text :
       {"{1}", "{", "}", "{0", "{}", "{x}", "{-1}", "{0,}", "{0,2000000000}", "{99999999999999999999}"}) {
    EXPECT_EQ(Format(text, 7), text);
  }
  // Inserted text is not searched again, so the argument {0} stays as it is. Doubled braces shrink
  // to one, which makes {{{0}}} a brace, the argument and a brace.
  EXPECT_EQ(Format("{ {0} {1:n0} {{{0}}} {{0}}", "{0}"), "{ {0} {1:n0} {{0}} {0}");
  // Without arguments the text passes through untouched, doubled braces included.
  EXPECT_EQ(Format("{{0}} {0}"), "{{0}} {0}");
}

TEST(Format, ParsesWholeNumbersStrictly) {
  EXPECT_EQ(ParseInt(" +12 "), 12);
  EXPECT_EQ(ParseInt("-2147483648"), INT32_MIN);
  EXPECT_EQ(ParseInt64("2147483648"), 2147483648);
  EXPECT_EQ(ParseUInt64("18446744073709551615"), UINT64_MAX);
  EXPECT_FALSE(ParseUInt64("-1"));
  for (const char* text : {"", "-", "+-1", "1.0", "1,000", "12a", "1 2", "0x10", "2147483648"}) {
    EXPECT_FALSE(ParseInt(text)) << text;
  }
}

// Commas may group digits before the point but cannot lead or follow it. Too small a number
// becomes 0, while one too large for the type is refused.
TEST(Format, ParsesFloats) {
  EXPECT_EQ(ParseFloat("411.08"), 411.08f);
  EXPECT_EQ(ParseFloat(" -1,234.5\r"), -1234.5f);
  EXPECT_EQ(ParseFloat("1e-60"), 0.0f);
  EXPECT_EQ(ParseDouble(".5E+3"), 500.0);
  EXPECT_EQ(ParseDouble("0e999"), 0.0);
  for (const char* text : {"", ".", ",1", "1.2,3", "1e", "1.5f", "nan", "1e39", "1e99999999999"}) {
    EXPECT_FALSE(ParseFloat(text)) << text;
  }
}

}  // namespace
