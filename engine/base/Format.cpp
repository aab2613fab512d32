/*
 * Fills text templates with values and reads numbers back, working on decimal digits so that
 * rounding follows the written number. FormatList walks the template and passes each placeholder
 * that has an argument to FormatValue, which chooses by kind. A number with a pattern becomes
 * Digits; a letter or a picture is then reduced to a NumberPicture, which Draw rounds and lays
 * out, while hexadecimal works on the bits instead. What cannot be understood falls back to plain
 * output or stays in the text.
 */
#include "engine/base/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

#include "engine/base/Digits.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace {

using Kind = FormatArgument::Kind;

// A wider placeholder is taken for a mistake: a text from a server must not be able to ask for gigabytes.
constexpr int WidestPlaceholder = 1000;
// For F, N and P without a count: "n" writes 2 as "2.00".
constexpr int DefaultPlaces = 2;

// from_chars stops at the first character it cannot use, so the end is compared as well: "12a"
// gives none, and so does a number out of range.
template <class Number>
std::optional<Number> ReadWhole(std::string_view text) {
  Number number{};
  const char* end = text.data() + text.size();
  const auto result = std::from_chars(text.data(), end, number);
  if (result.ec != std::errc() || result.ptr != end) return std::nullopt;
  return number;
}

template <class Integer>
std::optional<Integer> ParseInteger(std::string_view text) {
  std::string trimmed = Trim(text);
  // from_chars takes no plus sign, so one is removed. "+-5" keeps its plus and is refused; without
  // the check it would pass as -5.
  if (trimmed.starts_with('+') && !trimmed.starts_with("+-")) trimmed.erase(0, 1);
  return ReadWhole<Integer>(trimmed);
}

template <class Real>
std::optional<Real> ParseReal(std::string_view text) {
  const std::optional<Digits> number = Digits::Parse(text);
  if (!number) return std::nullopt;
  // "1,250.5" has the digits 12505 and the scale 1, and is read as "012505e-1". The leading 0
  // gives zero, which has no digits, something to read.
  const std::optional<Real> size = ReadWhole<Real>("0" + number->digits + "e" + std::to_string(-number->scale));
  // from_chars reports too large and too small alike; the exponent tells them apart.
  if (!size && number->Exponent() > 0) return std::nullopt;
  const Real value = size.value_or(0);  // too small to tell from zero
  return number->negative ? -value : value;
}

template <class Number, class... Options>
std::string Print(Number number, Options... options) {
  // The longest output is a double in scientific form, 24 characters. to_chars writes no
  // terminator, so its end pointer bounds the string.
  char buffer[32];
  return {buffer, std::to_chars(buffer, buffer + sizeof buffer, number, options...).ptr};
}

// Floats give their shortest digits, so that they are rounded as people read them: 2.675 becomes 2.68.
std::string PlainText(const FormatArgument& value) {
  switch (value.kind) {
    case Kind::Signed: return Print(value.whole);
    // Undoes the cast to int64_t by which the argument was stored, so values above its maximum
    // come out right.
    case Kind::Unsigned: return Print(uint64_t(value.whole));
    // Narrowed back first: 0.1f gives 1e-01, where its double would show the digits of the float's
    // error.
    case Kind::Float: return Print(float(value.real), std::chars_format::scientific);
    case Kind::Double: return Print(value.real, std::chars_format::scientific);
    default: return value.text;
  }
}

std::string PadWithZeros(std::string digits, int width) {
  if (int(digits.size()) < width) digits.insert(0, width - digits.size(), '0');
  return digits;
}

std::string Group(std::string digits, const NumberStyle& style) {
  // Going from right to left, an insertion does not shift the positions still to come: "1234567"
  // gets separators at 4 and then at 1.
  for (int position = int(digits.size()) - 3; position > 0; position -= 3)
    digits.insert(position, style.groupSeparator);
  return digits;
}

// What every number pattern comes down to.
struct NumberPicture {
  // With 0, as from "#.##", a half is written ".5" and zero leaves no digits at all.
  int wholeDigits = 1;  // at least
  int minPlaces = 0;
  int maxPlaces = 0;
  bool grouped = false;
  bool percent = false;
  std::string prefix = {};
  std::string suffix = {};
};

std::string Draw(Digits number, const NumberPicture& picture, const NumberStyle& style) {
  // Moves the point instead of multiplying, so nothing is lost: 0.125 becomes 12.5.
  if (picture.percent) number.scale -= 2;
  // Must come before the number is split, so that a carry reaches the whole part: 9.996 at two
  // places is 10.00.
  number.RoundHalfAwayFromZero(picture.maxPlaces);

  const std::string whole = PadWithZeros(number.WholePart(), picture.wholeDigits);
  std::string fraction = number.Fraction(picture.maxPlaces);
  while (int(fraction.size()) > picture.minPlaces && fraction.back() == '0') fraction.pop_back();

  // Asked after rounding, so -0.001 at two places is "0.00" without a sign. The sign goes before
  // the prefix.
  std::string text = number.negative && !number.IsZero() ? "-" : "";
  text += picture.prefix + (picture.grouped ? Group(whole, style) : whole);
  if (!fraction.empty()) text += style.decimalSeparator + fraction;
  return text + picture.suffix;
}

// Reads a picture such as "x#,##0.0#%": digit marks with any text before and after them.
NumberPicture ReadPicture(std::string_view pattern) {
  // The caller has made sure that the pattern holds a "0" or "#". For "x#,##0.0#%" the marks are
  // "#,##0.0#", which asks for at least one whole digit and for one to two places, with "x" before
  // and "%" behind.
  const size_t start = pattern.find_first_of("0#.");
  const size_t end = pattern.find_last_of("0#") + 1;
  const std::string_view marks = pattern.substr(start, end - start);
  const std::string_view whole = marks.substr(0, marks.find('.'));
  const std::string places = Replace(marks.substr(whole.size()), ".", "");
  // Each mark from the first zero on demands a digit, so "0##" asks for three just as "000" does.
  const std::string fromFirstZero = Replace(whole.substr(std::min(whole.find('0'), whole.size())), ",", "");
  return {
      .wholeDigits = int(fromFirstZero.size()),
      .minPlaces = int(TrimEnd(places, "#").size()),
      .maxPlaces = int(places.size()),
      .grouped = Contains(whole, ","),
      .percent = Contains(pattern, "%"),
      .prefix = std::string(pattern.substr(0, start)),
      .suffix = std::string(pattern.substr(end)),
  };
}

// All digits that there are; floats that are very large or very small get an exponent.
std::string General(Digits number, Kind kind, const NumberStyle& style) {
  const int exponent = number.IsZero() ? 0 : number.Exponent();
  std::string suffix;
  if ((kind == Kind::Float || kind == Kind::Double) && (exponent >= 15 || exponent < -4)) {
    // Leaves one digit before the point: 1.5e20 has the scale -19 and the exponent 20, so the
    // scale becomes 1 and the suffix "E+20".
    number.scale += exponent;
    suffix = (exponent < 0 ? "E-" : "E+") + PadWithZeros(Print(std::abs(exponent)), 2);
  }
  const int places = std::max(number.scale, 0);
  // A Decimal keeps the zeros at its end, so 1.50 stays "1.50"; other kinds drop them.
  return Draw(number, {.minPlaces = kind == Kind::Decimal ? places : 0, .maxPlaces = places, .suffix = suffix}, style);
}

std::string Hexadecimal(const FormatArgument& value, int width) {
  // Cuts off the sign extension: -1 from one byte keeps 8 bits and gives ff. The byte count must
  // be 1 to 8, as it is for the whole numbers that come here; 0 would shift by 64, which is
  // undefined.
  const uint64_t mask = UINT64_MAX >> (64 - 8 * value.byteCount);
  return PadWithZeros(Print(uint64_t(value.whole) & mask, 16), width);
}

// "n0" is the letter 'n' with the count 0.
struct LetterPattern {
  char letter = 'G';
  std::optional<int> count;
};

std::optional<LetterPattern> ReadLetterPattern(std::string_view pattern) {
  if (pattern.empty()) return LetterPattern{};
  if (!Contains("DdFfGgNnPpRrXx", pattern.substr(0, 1))) return std::nullopt;
  // The rest must be a count up to 255 and nothing more, so "n0.0" is no letter pattern.
  const std::optional<uint8_t> count = ReadWhole<uint8_t>(pattern.substr(1));
  if (pattern.size() > 1 && !count) return std::nullopt;
  return LetterPattern{pattern[0], count};
}

std::string FormatByLetter(const FormatArgument& value, Digits number, LetterPattern pattern,
                           const NumberStyle& style) {
  const bool isWhole = value.kind == Kind::Signed || value.kind == Kind::Unsigned;
  const int places = pattern.count.value_or(DefaultPlaces);
  // At least 1, so that "d0" still writes a digit for zero.
  const int width = std::max(pattern.count.value_or(1), 1);
  switch (pattern.letter) {
    case 'D':
    case 'd': return Draw(number, {.wholeDigits = width}, style);
    case 'F':
    case 'f': return Draw(number, {.minPlaces = places, .maxPlaces = places}, style);
    case 'N':
    case 'n': return Draw(number, {.minPlaces = places, .maxPlaces = places, .grouped = true}, style);
    case 'P':
    case 'p':
      return Draw(number, {.minPlaces = places, .maxPlaces = places, .grouped = true, .percent = true, .suffix = " %"},
                  style);
    case 'X': return isWhole ? ToUpper(Hexadecimal(value, width)) : General(number, value.kind, style);
    case 'x': return isWhole ? Hexadecimal(value, width) : General(number, value.kind, style);
    default:
      // Turns a count of significant digits into places: 1234.5 has the exponent 3, so "g2" rounds
      // at -2 places, to 1200. A missing count compares as less than 0.
      if (pattern.count > 0) number.RoundHalfAwayFromZero(*pattern.count - 1 - number.Exponent());
      return General(number, value.kind, style);
  }
}

std::string FormatNumber(const FormatArgument& value, std::string_view pattern, const NumberStyle& style) {
  // Whole numbers and Decimals leave real at 0 and pass both tests.
  if (std::isnan(value.real)) return "NaN";
  if (std::isinf(value.real)) return value.real < 0 ? "-Infinity" : "Infinity";

  // Dereferenced unchecked: FormatValue sends only number kinds here, and Parse has to accept
  // whatever PlainText writes for them.
  const Digits number = *Digits::Parse(PlainText(value));
  // Letters are tried first, since the "0" in "n0" would otherwise make it a picture.
  if (const auto letterPattern = ReadLetterPattern(pattern))
    return FormatByLetter(value, number, *letterPattern, style);
  if (Contains(pattern, "0") || Contains(pattern, "#")) return Draw(number, ReadPicture(pattern), style);
  return General(number, value.kind, style);
}

struct Placeholder {
  size_t index = 0;
  int width = 0;
  std::string_view pattern;
  size_t length = 0;  // with both braces
};

// The placeholder that `text` starts with, if it does.
std::optional<Placeholder> ReadPlaceholder(std::string_view text) {
  if (!text.starts_with('{')) return std::nullopt;
  // Another opening brace before the closing one rules this placeholder out, so in "{x {0}" the
  // first brace is plain text and {0} is still found.
  const size_t close = text.find_first_of("{}", 1);
  if (close == std::string_view::npos || text[close] != '}') return std::nullopt;

  const std::string_view inside = text.substr(1, close - 1);
  const std::string_view head = inside.substr(0, inside.find(':'));
  const size_t comma = head.find(',');
  const std::optional<size_t> index = ReadWhole<size_t>(TrimEnd(head.substr(0, comma)));
  const std::optional<int> width = comma == std::string_view::npos ? 0 : ParseInt(head.substr(comma + 1));
  if (!index || !width || *width > WidestPlaceholder || *width < -WidestPlaceholder) return std::nullopt;
  // "{0,-8:n0}" gives the index 0, the width -8, the pattern "n0" and the length 9. Without a
  // colon the head is all there is, and the minimum keeps the start within the text.
  return Placeholder{*index, *width, inside.substr(std::min(head.size() + 1, inside.size())), close + 1};
}

std::string Align(const std::string& text, int width) {
  if (width == 0) return text;
  // The width counts UTF-16 units, not bytes. A longer text is not cut.
  const std::string padding(std::max(std::abs(width) - int(Unicode::Utf16Length(text)), 0), ' ');
  return width < 0 ? text + padding : padding + text;
}

}  // namespace

std::string FormatValue(const FormatArgument& value, std::string_view pattern, const NumberStyle& style) {
  switch (value.kind) {
    case Kind::Text: return value.text;
    case Kind::Date: return ToText(DateTime{value.whole}, pattern);
    case Kind::Span: return ToText(TimeSpan{value.whole}, pattern);
    case Kind::Signed:
    case Kind::Unsigned: return pattern.empty() ? PlainText(value) : FormatNumber(value, pattern, style);
    default: return FormatNumber(value, pattern, style);
  }
}

std::string FormatList(const NumberStyle& style, std::string_view pattern, const FormatArgument* arguments,
                       size_t count) {
  // Doubled braces stay doubled in this case.
  if (count == 0) return std::string(pattern);

  std::string text;
  while (!pattern.empty()) {
    const std::optional<Placeholder> placeholder = ReadPlaceholder(pattern);
    if (placeholder && placeholder->index < count) {
      text += Align(FormatValue(arguments[placeholder->index], placeholder->pattern, style), placeholder->width);
      pattern.remove_prefix(placeholder->length);
    } else {
      text += pattern[0];
      // One brace has been written for the pair: "{{0}}" comes out as "{0}". Other text moves on
      // by one character, so a later placeholder is still seen.
      pattern.remove_prefix(pattern.starts_with("{{") || pattern.starts_with("}}") ? 2 : 1);
    }
  }
  return text;
}

std::string ToText(const Decimal& number, std::string_view pattern, const NumberStyle& style) {
  return FormatValue(number, pattern, style);
}

std::optional<int32_t> ParseInt(std::string_view text) { return ParseInteger<int32_t>(text); }

std::optional<int64_t> ParseInt64(std::string_view text) { return ParseInteger<int64_t>(text); }

std::optional<uint64_t> ParseUInt64(std::string_view text) { return ParseInteger<uint64_t>(text); }

// Read straight into a float, because going through a double would round twice.
std::optional<float> ParseFloat(std::string_view text) { return ParseReal<float>(text); }

std::optional<double> ParseDouble(std::string_view text) { return ParseReal<double>(text); }
