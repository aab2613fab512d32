// The fonts of the current language.
#pragma once

#include "engine/base/Enum.h"

class Font;

namespace FontFamily {

ENUM(FontType, int32_t, Main, Sub)

// The engine keeps every font for the process, so asking again costs nothing and always follows the language.
const Font& LoadFonts(FontType type);

// What a label adds between its letters.
int SpacingX(FontType type);

}  // namespace FontFamily
