/*
 * Splits a text into characters that each carry the colour and weight in force where they stand.
 * One pass goes over the bytes: at each place the Reader either obeys a tag, which yields no
 * character, or the next character is taken with the Reader's present state.
 */
#include "engine/widgets/Markup.h"

#include <string>

#include "engine/base/Unicode.h"
#include "engine/base/Xml.h"

namespace {

constexpr size_t LongestTag = 10;  // [rrggbbaa]

struct Reader {
  // Gives the length of the tag that the text begins with, after obeying it; 0 if there is none.
  size_t TakeTag(std::string_view text) {
    // The closing bracket must be among the first ten bytes. "[ff0000]" has it at 7 and takes up
    // 8.
    size_t close = text.substr(0, LongestTag).find(']');
    if (!text.starts_with('[') || close == text.npos) return 0;
    return Obey(text.substr(1, close - 1)) ? close + 1 : 0;
  }

  bool Obey(std::string_view tag) {
    if (tag == "c" || tag == "/c") {
      replacesColor = tag == "c";
    } else if (tag == "b" || tag == "/b") {
      bold = tag == "b";
    } else if (tag == "-") {
      // One [-] too many changes nothing, but is still swallowed as a tag.
      if (!colors.empty()) colors.pop_back();
    } else {
      Color color;
      if (tag.find(' ') != tag.npos || !FromText("#" + std::string(tag), color)) return false;
      colors.push_back(color);
    }
    return true;
  }

  std::vector<Color> colors;
  bool replacesColor = false;
  bool bold = false;
};

}  // namespace

std::vector<MarkedCharacter> ReadMarkup(std::string_view text, bool hasTags) {
  std::vector<MarkedCharacter> characters;
  Reader reader;
  for (size_t at = 0; at < text.size();) {
    if (size_t length = hasTags ? reader.TakeTag(text.substr(at)) : 0) {
      at += length;
      continue;
    }
    // The offset is noted before Next moves `at` on.
    MarkedCharacter character{.offset = at, .bold = reader.bold};
    character.codePoint = Unicode::Next(text, at);
    if (!reader.colors.empty()) {
      // Only the innermost colour counts; nested ones are not multiplied with each other.
      character.color = reader.colors.back();
      character.replacesColor = reader.replacesColor;
    }
    characters.push_back(character);
  }
  return characters;
}
