// Not called by the game: CheckCharacter, IsKorean.
// Checks on what players type, and numbers as they read them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Format.h"
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Label;

namespace Common {

// Whether the label's font can draw all of the text. The label is left with the last character tried.
bool CheckCharacter(std::string_view text, const Ref<Label>& checkLabel);
bool IsKorean(std::string_view text);

// In gold; for an empty name, "no club" in grey.
void SetClubName(std::string_view clubName, const Ref<Label>& label);
// No photo and the default photo are the same.
bool PhotoURLEqualCheck(std::string_view a, std::string_view b);

// Without decimals, in thousands as the phone's region writes them. Empty for no value.
std::string GetNumberFormat(const FormatArgument& number);
template <class Number>
std::string GetNumberFormat(const std::optional<Number>& number) {
  return number ? GetNumberFormat(FormatArgument(*number)) : std::string();
}
// "ffc23c", for a label's markup.
std::string ColorToString(Color color);
// The red of a warning in a text. On navy it needs an outline.
inline constexpr Color WarningColor = Color::Hex(0xFF0000);

}  // namespace Common
