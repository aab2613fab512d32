/*
 * Reads vectors from comma-separated text and prints amounts as prices. Both vector functions
 * fetch each component through NumberAt, and the text form of ValueToPrice parses its number and
 * hands it to the other form.
 */
#include "core/StringUTIL.h"

#include <cmath>

#include "engine/base/Currency.h"
#include "engine/base/Failure.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace StringUTIL {
namespace {

float NumberAt(std::string_view text, size_t place) {
  if (text.empty()) return 0;
  const std::vector<std::string> pieces = Split(text, ',');
  // A missing piece and one that is no number fail alike: "1,2" has no place 2 for a Vec3. Surplus
  // pieces are ignored.
  const std::optional<float> number = place < pieces.size() ? ParseFloat(pieces[place]) : std::nullopt;
  if (!number) Fail(Format("\"{0}\" is no vector", text));
  return *number;
}

}  // namespace

Vec2 StrToVec2(std::string_view text) { return {NumberAt(text, 0), NumberAt(text, 1)}; }
Vec3 StrToVec3(std::string_view text) { return {NumberAt(text, 0), NumberAt(text, 1), NumberAt(text, 2)}; }

std::string ValueToPrice(double value, std::string_view cultureCode) {
  if (!cultureCode.empty()) return Currency::Print(value, cultureCode);
  // The brackets stand for the minus sign, so the amount itself is printed without one: -1234
  // gives "(1,234)".
  return Format(value < 0 ? "({0:n0})" : "{0:n0}", std::fabs(value));
}

std::string ValueToPrice(std::string_view value, std::string_view cultureCode) {
  const std::optional<double> number = ParseDouble(value);
  return number ? ValueToPrice(*number, cultureCode) : std::string(value);
}

std::string GetCucurrencySymbol(std::string_view code) { return Currency::SymbolOf(code); }

}  // namespace StringUTIL
