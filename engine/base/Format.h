// Numbers to text and back, and texts with placeholders. Nothing here depends on the machine's locale.
//
//   Format("{0} has {1:n0} coins", name, 12500)   "Ada has 12,500 coins"
//
// A placeholder is {index[,width][:pattern]}; a negative width pads on the right; {{ and }} are braces. Patterns of
// numbers, in either case and with an optional count of digits: D (padded with zeros), X (hexadecimal), F (fixed
// point), N (fixed point in groups of three), P (percent), G (shortest); or a picture such as "0.##", "00" or "#,##0".
// Halves round away from zero. Dates and spans take the patterns of Time.h.
//
// Patterns come from tables and servers, so nothing throws: a placeholder that is malformed or has no argument stays in
// the text, and a text without any arguments is returned as it is.
#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Decimal.h"
#include "engine/base/Enum.h"
#include "engine/base/Time.h"

// How a language writes numbers.
struct NumberStyle {
  std::string groupSeparator = ",";
  std::string decimalSeparator = ".";
};

// One value on its way into a text: a number, a time, a string, or anything that has a ToText of its own.
struct FormatArgument {
  enum class Kind : uint8_t { Text, Signed, Unsigned, Float, Double, Decimal, Date, Span };

  template <class T>
  FormatArgument(const T& value);

  Kind kind = Kind::Text;
  uint8_t byteCount = 0;  // of a whole number: -1 is FF in one byte and FFFF in two
  int64_t whole = 0;      // a whole number, or ticks
  double real = 0;
  std::string text;  // a text, or the digits of a Decimal
};

std::string FormatValue(const FormatArgument& value, std::string_view pattern, const NumberStyle& style = {});
std::string FormatList(const NumberStyle& style, std::string_view pattern, const FormatArgument* arguments,
                       size_t count);

template <class... Arguments>
std::string Format(const NumberStyle& style, std::string_view pattern, const Arguments&... arguments) {
  const std::initializer_list<FormatArgument> list{FormatArgument(arguments)...};
  return FormatList(style, pattern, list.begin(), list.size());
}

template <class... Arguments>
std::string Format(std::string_view pattern, const Arguments&... arguments) {
  return Format(NumberStyle{}, pattern, arguments...);
}

// ToText(12500, "n0") is "12,500"; ToText(0.1f) is "0.1"; ToText(true) is "True".
template <class Number>
  requires std::is_arithmetic_v<Number>
std::string ToText(Number number, std::string_view pattern = {}, const NumberStyle& style = {}) {
  return FormatValue(number, pattern, style);
}
std::string ToText(const Decimal& number, std::string_view pattern, const NumberStyle& style = {});

// The whole text must be the number, but for blanks around it; one that does not fit gives none. Floats may have an
// exponent, and "," between the digits before the point.
std::optional<int32_t> ParseInt(std::string_view text);
std::optional<int64_t> ParseInt64(std::string_view text);
std::optional<uint64_t> ParseUInt64(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

template <class T>
FormatArgument::FormatArgument(const T& value) {
  if constexpr (std::same_as<T, bool>) {
    text = value ? "True" : "False";
  } else if constexpr (std::same_as<T, char>) {
    text = value;
  } else if constexpr (std::integral<T>) {
    kind = std::is_signed_v<T> ? Kind::Signed : Kind::Unsigned;
    byteCount = sizeof(T);
    whole = int64_t(value);
  } else if constexpr (std::floating_point<T>) {
    kind = std::same_as<T, float> ? Kind::Float : Kind::Double;
    real = double(value);
  } else if constexpr (std::same_as<T, Decimal>) {
    kind = Kind::Decimal;
    text = ToText(value);
  } else if constexpr (std::same_as<T, DateTime> || std::same_as<T, TimeSpan>) {
    kind = std::same_as<T, DateTime> ? Kind::Date : Kind::Span;
    whole = value.ticks;
  } else if constexpr (std::convertible_to<const T&, std::string_view>) {
    text = std::string_view(value);
  } else {
    text = ToText(value);
  }
}
