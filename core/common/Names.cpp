/*
 * Strips the characters that names may not hold, and judges a name by whether stripping changes it
 * and the font can draw it. A card's name goes through the same test once its blanks are removed.
 */
#include "core/common/Names.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/paint/Font.h"

namespace {

struct Range {
  bool Has(char32_t character) const { return first <= character && character <= last; }

  char32_t first, last;
};

constexpr Range NotInNames[] = {
    {0x1F000, 0x1F7FF},  // pictographs
    {0x2694, 0x2697},    // crossed swords to alembic
    {0xE000, 0xF8FF},    // private use
    {Unicode::Replacement, Unicode::Replacement},
};

}  // namespace

std::string Common::GetInputString(std::string_view text, std::string_view replaceStr) {
  std::u32string kept = Unicode::ToCodePoints(replaceStr.empty() ? std::string(text) : Replace(text, replaceStr, ""));
  for (Range range : NotInNames) std::erase_if(kept, [range](char32_t character) { return range.Has(character); });
  return Unicode::FromCodePoints(kept);
}

bool Common::CanBeAName(std::string_view text) {
  const Font& font = Font::Named("EN");  // The others draw the same characters.
  const auto isDrawn = [&](char32_t character) { return font.Has(character) && !font.Contours(character).empty(); };
  // The empty text is refused first, since all_of would accept it.
  return !text.empty() && GetInputString(text) == text && std::ranges::all_of(Unicode::ToCodePoints(text), isDrawn);
}

bool Common::CanBeACardsName(std::string_view text) {
  // A text of blanks alone becomes empty here and so is refused.
  return CanBeAName(Replace(Replace(text, " ", ""), "\u3000", ""));
}
