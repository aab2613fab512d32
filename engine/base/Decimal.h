// An exact decimal number, as prices are: a whole number of up to 96 bits with up to 28 of its digits behind the point.
#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class Decimal {
 public:
  static constexpr int MaxScale = 28;

  constexpr Decimal() = default;
  template <std::integral Whole>
  constexpr Decimal(Whole value) : units(value) {}
  static Decimal FromUnits(int64_t units, int scale);  // (499, 2) is 4.99

  int Scale() const { return scale; }  // digits behind the point: 1.50 keeps its two, and equals 1.5

  // Both stop at the ends of int64_t.
  int64_t Truncate() const;
  int64_t RoundHalfToEven() const;

  // Digits behind the point that do not fit are rounded half to even; a whole part that does not fit throws
  // std::overflow_error.
  friend Decimal operator+(const Decimal& a, const Decimal& b);
  friend Decimal operator-(const Decimal& a, const Decimal& b);
  friend Decimal operator*(const Decimal& a, const Decimal& b);
  Decimal operator-() const;
  Decimal& operator+=(const Decimal& other) { return *this = *this + other; }
  Decimal& operator-=(const Decimal& other) { return *this = *this - other; }
  Decimal& operator*=(const Decimal& other) { return *this = *this * other; }

  friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);
  friend bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == 0; }

 private:
  friend struct DecimalDigits;

  __extension__ __int128 units = 0;  // the number times ten to the power of `scale`
  int scale = 0;
};

// Every digit that the number keeps: "-4.90".
std::string ToText(const Decimal& number);
// "4.99", "-.5", "1,200", "1.5e3", with or without blanks around it.
std::optional<Decimal> ParseDecimal(std::string_view text);
