/*
 * Checks Decimal as a number that remembers its decimal places: reading and writing text,
 * comparing, computing, and turning into whole numbers. The limits are 96 bits of units and 28
 * places; what goes beyond is rounded if only places are lost, and refused otherwise.
 */
#include <stdexcept>

#include "engine/base/Decimal.h"
#include "tests/support/Test.h"

namespace {

constexpr const char* Largest = "79228162514264337593543950335";
constexpr const char* Smallest = "0.0000000000000000000000000001";

// Text that is no number throws here, so a typing error in a test cannot pass as zero.
Decimal Number(std::string_view text) { return ParseDecimal(text).value(); }

TEST(Decimal, KeepsItsTextExactly) {
  for (const char* text : {"0", "0.00", "4.99", "-4.90", "1200", "0.05", Largest, Smallest}) {
    EXPECT_EQ(ToText(Number(text)), text);
  }
}

// Digits past the 28th place are rounded half to even: 25 at the end becomes 2, but 251 lies above
// the half and becomes 3. The row of nines has too many units to fit, so it gives up a place and
// carries into 10.
TEST(Decimal, ReadsOtherSpellings) {
  const std::pair<const char*, const char*> cases[] = {
      {" +1,200 ", "1200"},
      {"-.5", "-0.5"},
      {"1.5e3", "1500"},
      {"15E-3", "0.015"},
      {"0.00000000000000000000000000025", "0.0000000000000000000000000002"},
      {"0.000000000000000000000000000251", "0.0000000000000000000000000003"},
      {"9.9999999999999999999999999999", "10.000000000000000000000000000"},
  };
  for (const auto& [text, read] : cases) EXPECT_EQ(ToText(Number(text)), read);
  for (const char* text : {"", "abc", "1.2.3", "79228162514264337593543950336", "1e29", "1e99999999999"}) {
    EXPECT_FALSE(ParseDecimal(text)) << text;
  }
}

TEST(Decimal, ComparesByValue) {
  EXPECT_EQ(Number("1.50"), Number("1.5"));
  EXPECT_EQ(Number("3.0"), 3);
  // Places have to be aligned before comparing: as bare units, -1.5 and -1.25 would be -15 and
  // -125, in the wrong order.
  const char* rising[] = {"-2", "-1.5", "-1.25", "-0.1", "0", Smallest, "0.99", "1", Largest};
  for (size_t i = 1; i < std::size(rising); i++) EXPECT_LT(Number(rising[i - 1]), Number(rising[i])) << rising[i];
  EXPECT_GT(Number(Largest), Number(Smallest));
}

// A sum keeps the longer of the two fractions, even when it ends in zeros, and a product adds
// their lengths.
TEST(Decimal, ComputesExactly) {
  EXPECT_EQ(ToText(Number("0.1") + Number("0.20")), "0.30");
  EXPECT_EQ(ToText(Number("99.9") + Number("0.1")), "100.0");
  EXPECT_EQ(ToText(Number("0.01") - 100), "-99.99");
  EXPECT_EQ(ToText(Number("-5") - 5), "-10");
  EXPECT_EQ(ToText(Number("1.5") - Number("1.5")), "0.0");
  EXPECT_EQ(ToText(Number("4.99") * -3), "-14.97");
  EXPECT_EQ(ToText(Number("-0.5") * Number("-0.5")), "0.25");
  EXPECT_EQ(Number("4.99") * 0, 0);
}

TEST(Decimal, RoundsPlacesThatDoNotFitAndThrowsForTheRest) {
  EXPECT_EQ(ToText(Number(Largest) - Number(Smallest)), Largest);
  // The exact half ends in 167.5, and the tie goes to the even 168.
  EXPECT_EQ(ToText(Number(Largest) * Number("0.5")), "39614081257132168796771975168");
  EXPECT_THROW(Number(Largest) + 1, std::overflow_error);
  EXPECT_THROW(Number(Largest) * Number(Largest), std::overflow_error);
}

// Ties go to the even neighbour, so 2.5 gives 2 and -3.5 gives -4. Values beyond int64_t stop at
// its limit.
TEST(Decimal, BecomesAWholeNumber) {
  const struct {
    const char* text;
    int64_t truncated, rounded;
  } cases[] = {
      {"0.5", 0, 0},    {"1.5", 1, 2},    {"2.5", 2, 2},  {"2.501", 2, 3},
      {"-2.5", -2, -2}, {"-3.5", -3, -4}, {"0.05", 0, 0}, {Largest, INT64_MAX, INT64_MAX},
  };
  for (const auto& [text, truncated, rounded] : cases) {
    EXPECT_EQ(Number(text).Truncate(), truncated) << text;
    EXPECT_EQ(Number(text).RoundHalfToEven(), rounded) << text;
  }
}

}  // namespace
