// The fonts of the current language.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Ref.h"

class Font;
class Label;

namespace FontFamily {

ENUM(FontType, int32_t, Main, Sub)

// The engine keeps every font for the process, so asking again costs nothing and always follows the language.
const Font& LoadFonts(FontType type);

// Gives the label the letter spacing of that font.
void SetSpaceX(const Ref<Label>& label, FontType type);

// After a change of language: labels that name no font take the new main one.
void ResetFont();

}  // namespace FontFamily
