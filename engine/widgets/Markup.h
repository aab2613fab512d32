// Reads the tags in a label's text.
//
//   [rrggbb] or [rrggbbaa] ... [-]   a colour, which multiplies the label's own; they nest
//   [c] ... [/c]                     colours in here replace the label's own
//   [b] ... [/b]                     bold
//
// Anything else in brackets is text.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Geometry.h"

struct MarkedCharacter {
  char32_t codePoint = 0;
  size_t offset = 0;  // Of its first byte in the text.
  Color color;
  bool replacesColor = false;
  bool bold = false;
};

std::vector<MarkedCharacter> ReadMarkup(std::string_view text, bool hasTags = true);
