/*
 * Does exact decimal arithmetic by way of digit strings, so that intermediate results may outgrow
 * 128 bits. Operands are turned into Digits, then into signed columns; these are added or
 * multiplied place by place, and Carry makes one digit string of them again. Sums, products and
 * parsed text end in Fit, which rounds away as many places as it must to fit 96 bits, and gives
 * nothing when even the whole part is too large. Comparison works on the units directly.
 */
#include "engine/base/Decimal.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "engine/base/Digits.h"
#include "engine/base/Format.h"

namespace {

__extension__ using Int128 = __int128;

constexpr Int128 MaxUnits = (Int128(1) << 96) - 1;
constexpr int MaxDigits = 29;

Int128 PowerOfTen(int exponent) {
  Int128 power = 1;
  for (int i = 0; i < exponent; i++) power *= 10;
  return power;
}

int64_t Saturate(Int128 value) { return int64_t(std::clamp<Int128>(value, INT64_MIN, INT64_MAX)); }

// Sums and products need up to 58 digits before they are rounded, so they are worked out as on paper: one signed
// column for each place, the lowest first, with the carries left to the end.
using Columns = std::vector<int>;

// The scale must be at least number.scale; the difference becomes zeros at the low end. 1.5 at
// scale 2 gives {0, 5, 1}, and -1.5 gives {0, -5, -1}.
Columns ColumnsOf(const Digits& number, int scale) {
  Columns columns(scale - number.scale, 0);
  for (auto digit = number.digits.rbegin(); digit != number.digits.rend(); ++digit) {
    columns.push_back(number.negative ? '0' - *digit : *digit - '0');
  }
  return columns;
}

Digits Carry(Columns columns, int scale) {
  std::string digits;
  int carry = 0;
  for (int column : columns) {
    // The remainder is brought into 0 to 9 for negative columns too: -5 gives digit 5 and carry
    // -1. For 10 - 5 the columns {-5, 1} thus give "05" and carry 0.
    const int digit = ((column + carry) % 10 + 10) % 10;
    carry = (column + carry - digit) / 10;
    digits.insert(0, 1, char('0' + digit));
  }
  // A carry below zero at the end means a negative total. The digits are then a complement, so
  // they are worked out again from the negated columns, whose total is positive and recurses no
  // further.
  const bool negative = carry < 0;
  if (negative) {
    for (int& column : columns) column = -column;
    digits = Carry(columns, scale).digits;
  } else {
    digits.insert(0, std::to_string(carry));
    digits.erase(0, digits.find_first_not_of('0'));
  }
  return {negative, digits, scale};
}

}  // namespace

// Turns a Decimal into its digits and back.
struct DecimalDigits {
  static Digits Of(const Decimal& number) {
    Digits result{number.units < 0, "", number.scale};
    for (Int128 rest = result.negative ? -number.units : number.units; rest > 0; rest /= 10) {
      result.digits.insert(0, 1, char('0' + int(rest % 10)));
    }
    return result;
  }

  // Keeps as many places as there is room for.
  static std::optional<Decimal> Fit(const Digits& exact) {
    for (int places = std::clamp(exact.scale, 0, Decimal::MaxScale); places >= 0; places--) {
      // Starts from the exact number each time, as rounding twice can go wrong: 2.51 by way of 2.5
      // would give 2 instead of 3.
      Digits rounded = exact;
      rounded.RoundHalfToEven(places);
      const std::string digits = rounded.WholePart() + rounded.Fraction(places);
      if (digits.size() > MaxDigits) continue;

      Decimal number;
      number.scale = places;
      for (char digit : digits) number.units = number.units * 10 + (digit - '0');
      if (number.units <= MaxUnits) return exact.negative ? -number : number;
    }
    return std::nullopt;
  }

  static Decimal FitOrThrow(const Digits& exact) {
    if (const std::optional<Decimal> number = Fit(exact)) return *number;
    throw std::overflow_error("The result is too large for a Decimal");
  }
};

Decimal Decimal::FromUnits(int64_t units, int scale) {
  Digits number = DecimalDigits::Of(units);
  // A negative scale works too: units 5 at scale -2 make 500, as WholePart fills in the zeros.
  number.scale = scale;
  return DecimalDigits::FitOrThrow(number);
}

int64_t Decimal::Truncate() const { return Saturate(units / PowerOfTen(scale)); }

int64_t Decimal::RoundHalfToEven() const {
  Digits number = DecimalDigits::Of(*this);
  number.RoundHalfToEven(0);
  return DecimalDigits::FitOrThrow(number).Truncate();
}

Decimal operator+(const Decimal& a, const Decimal& b) {
  const int scale = std::max(a.scale, b.scale);
  Columns sum = ColumnsOf(DecimalDigits::Of(a), scale);
  const Columns other = ColumnsOf(DecimalDigits::Of(b), scale);
  sum.resize(std::max(sum.size(), other.size()));
  for (size_t place = 0; place < other.size(); place++) sum[place] += other[place];
  return DecimalDigits::FitOrThrow(Carry(sum, scale));
}

Decimal operator-(const Decimal& a, const Decimal& b) { return a + -b; }

Decimal operator*(const Decimal& a, const Decimal& b) {
  const Columns left = ColumnsOf(DecimalDigits::Of(a), a.scale);
  const Columns right = ColumnsOf(DecimalDigits::Of(b), b.scale);
  Columns product(left.size() + right.size(), 0);
  for (size_t i = 0; i < left.size(); i++) {
    for (size_t j = 0; j < right.size(); j++) product[i + j] += left[i] * right[j];
  }
  return DecimalDigits::FitOrThrow(Carry(product, a.scale + b.scale));
}

Decimal Decimal::operator-() const {
  Decimal negated = *this;
  negated.units = -units;
  return negated;
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
  // Whole parts and fractions apart: brought to one scale, the two numbers might not fit 128 bits.
  const Int128 oneA = PowerOfTen(a.scale);
  const Int128 oneB = PowerOfTen(b.scale);
  // Division truncates towards zero and the remainder keeps the sign, so -0.5 and 0.5 both have
  // the whole part 0 and are told apart by their remainders, -5 and 5.
  if (a.units / oneA != b.units / oneB) return a.units / oneA <=> b.units / oneB;
  return a.units % oneA * PowerOfTen(Decimal::MaxScale - a.scale) <=>
         b.units % oneB * PowerOfTen(Decimal::MaxScale - b.scale);
}

std::string ToText(const Decimal& number) {
  const Digits digits = DecimalDigits::Of(number);
  const std::string whole = digits.WholePart();
  std::string text = digits.negative ? "-" : "";
  text += whole.empty() ? "0" : whole;
  if (digits.scale > 0) text += "." + digits.Fraction(digits.scale);
  return text;
}

std::optional<Decimal> ParseDecimal(std::string_view text) {
  const std::optional<Digits> number = Digits::Parse(text);
  // Turns away more than 29 whole digits before Fit spells them out: "1e99999" would make a string
  // of 100,000 characters. A zero has no whole digits to spell, so "0e99999" passes.
  if (!number || (!number->IsZero() && number->Exponent() >= MaxDigits)) return std::nullopt;
  return DecimalDigits::Fit(*number);
}
