// A number written out in decimal digits: the common ground of reading, rounding and printing numbers.
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct Digits {
  bool negative = false;
  std::string digits;  // without leading zeros, so none for zero
  int scale = 0;       // how many places the last digit lies behind the point; negative for 1.5e3

  // Blanks, a sign, digits with or without "," among them, a point and more digits, an exponent, blanks.
  static std::optional<Digits> Parse(std::string_view text);

  bool IsZero() const { return digits.empty(); }
  int Exponent() const { return int(digits.size()) - scale - 1; }  // the power of ten of the first digit
  std::string WholePart() const;                                   // empty below one
  std::string Fraction(int places) const;                          // exactly that many digits behind the point

  void RoundHalfAwayFromZero(int places);
  void RoundHalfToEven(int places);

 private:
  char DigitAt(int index) const;
  void Cut(int places, bool roundUp);
};
