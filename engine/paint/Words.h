// Taking the attribute values of recipes apart.
#pragma once

#include <string_view>
#include <vector>

namespace Painting {

// Drops leading blanks and commas; false when nothing is left.
bool SkipSeparators(std::string_view& text);
// Removes a number from the front; throws when there is none.
float TakeNumber(std::string_view& text);
std::vector<float> Numbers(std::string_view text);
// The pieces between the separators, trimmed; empty ones are left out.
std::vector<std::string_view> Pieces(std::string_view text, char separator);

}  // namespace Painting
