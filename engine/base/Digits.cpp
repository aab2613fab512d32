/*
 * Parses a number's text into a sign, digits and a scale, and rounds it at a chosen place behind
 * the point. The digits are kept without leading zeros; Exponent() is the index at which the ones
 * digit stands, and may lie outside the string. DigitAt reads such places as zeros, which lets the
 * printing and rounding methods do without special cases.
 */
#include "engine/base/Digits.h"

#include <algorithm>

#include "engine/base/Strings.h"

namespace {

// Far beyond what any type holds, yet small enough to compute with.
constexpr int LargestExponent = 99'999;

bool StartsWithDigit(std::string_view text) { return !text.empty() && text[0] >= '0' && text[0] <= '9'; }

bool Take(std::string_view& text, char character) {
  if (!text.starts_with(character)) return false;
  text.remove_prefix(1);
  return true;
}

// True for a minus.
bool TakeSign(std::string_view& text) { return !Take(text, '+') && Take(text, '-'); }

std::string TakeDigits(std::string_view& text) {
  std::string digits;
  for (; StartsWithDigit(text); text.remove_prefix(1)) digits += text[0];
  return digits;
}

// Zero where there is none; nothing for an "e" without digits.
std::optional<int> TakeExponent(std::string_view& text) {
  if (!Take(text, 'e') && !Take(text, 'E')) return 0;
  const bool negative = TakeSign(text);
  if (!StartsWithDigit(text)) return std::nullopt;
  int exponent = 0;
  // Clamped at each step, so a long row of digits cannot overflow the int.
  for (char digit : TakeDigits(text)) exponent = std::min(exponent * 10 + (digit - '0'), LargestExponent);
  return negative ? -exponent : exponent;
}

// "999" becomes "1000"; an empty string, which stands for zero, becomes "1".
void Increment(std::string& digits) {
  for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
    if (*digit != '9') {
      ++*digit;
      return;
    }
    *digit = '0';
  }
  digits.insert(0, "1");
}

}  // namespace

std::optional<Digits> Digits::Parse(std::string_view text) {
  const std::string trimmed = Trim(text);
  std::string_view rest = trimmed;

  Digits number;
  number.negative = TakeSign(rest);
  std::string whole = TakeDigits(rest);
  while (!whole.empty() && Take(rest, ',')) whole += TakeDigits(rest);
  const std::string fraction = Take(rest, '.') ? TakeDigits(rest) : "";
  const std::optional<int> exponent = TakeExponent(rest);
  if ((whole.empty() && fraction.empty()) || !exponent || !rest.empty()) return std::nullopt;

  number.digits = TrimStart(whole + fraction, "0");
  // "1.5e3" has the digits "15" and the scale 1 - 3 = -2, that is, 15 hundreds; "0.05" has "5" and
  // the scale 2.
  number.scale = int(fraction.size()) - *exponent;
  return number;
}

std::string Digits::WholePart() const {
  std::string whole;
  for (int index = 0; !IsZero() && index <= Exponent(); index++) whole += DigitAt(index);
  return whole;
}

std::string Digits::Fraction(int places) const {
  std::string fraction;
  for (int place = 1; place <= places; place++) fraction += DigitAt(Exponent() + place);
  return fraction;
}

void Digits::RoundHalfAwayFromZero(int places) {
  if (scale > places) Cut(places, DigitAt(Exponent() + places + 1) >= '5');
}

void Digits::RoundHalfToEven(int places) {
  if (scale <= places) return;
  const int firstCut = Exponent() + places + 1;
  // Exactly half means a 5 with nothing but zeros behind it: to one place, 0.25 stays 0.2 and 0.35
  // becomes 0.4, while 0.251 is more than half and becomes 0.3.
  const bool isHalf = DigitAt(firstCut) == '5' && digits.find_first_not_of('0', firstCut + 1) == std::string::npos;
  const bool isOdd = (DigitAt(firstCut - 1) - '0') % 2 == 1;
  Cut(places, isHalf ? isOdd : DigitAt(firstCut) >= '5');
}

char Digits::DigitAt(int index) const { return index >= 0 && index < int(digits.size()) ? digits[index] : '0'; }

void Digits::Cut(int places, bool roundUp) {
  // The length falls below zero when the number lies wholly behind the kept places: 0.004 to one
  // place has the exponent -3, so -3 + 1 + 1 = -1 is raised to 0.
  digits.resize(std::max(Exponent() + places + 1, 0));
  scale = places;
  if (roundUp) Increment(digits);
}
