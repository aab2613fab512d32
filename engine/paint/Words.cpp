/*
 * Cuts attribute texts into numbers and pieces by moving the front of a string_view along; the
 * pieces view the caller's text and last no longer than it does.
 */
#include "engine/paint/Words.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <string>

#include "engine/base/Failure.h"

namespace Painting {

bool SkipSeparators(std::string_view& text) {
  text.remove_prefix(std::min(text.find_first_not_of(" ,\n"), text.size()));
  return !text.empty();
}

float TakeNumber(std::string_view& text) {
  SkipSeparators(text);
  float number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // from_chars also reads "inf" and "nan", hence the second test.
  if (error != std::errc{} || !std::isfinite(number)) {
    Fail("a number is missing at \"" + std::string(text) + "\"");
  }
  // What follows the number stays, so Numbers throws for "12px" at "px".
  text.remove_prefix(end - text.data());
  return number;
}

std::vector<float> Numbers(std::string_view text) {
  std::vector<float> numbers;
  while (SkipSeparators(text)) numbers.push_back(TakeNumber(text));
  return numbers;
}

std::vector<std::string_view> Pieces(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  while (!text.empty()) {
    const std::string_view piece = text.substr(0, text.find(separator));
    // The last piece has no separator after it, and remove_prefix must not go past the end.
    text.remove_prefix(std::min(piece.size() + 1, text.size()));
    const size_t first = piece.find_first_not_of(" \r");
    if (first != piece.npos) pieces.push_back(piece.substr(first, piece.find_last_not_of(" \r") + 1 - first));
  }
  return pieces;
}

}  // namespace Painting
