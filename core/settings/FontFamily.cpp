/*
 * Picks a font name and letter spacing from a table, by the current language and the font type.
 */
#include "core/settings/FontFamily.h"

#include <array>

#include "core/settings/LanguageSettings.h"
#include "engine/paint/Font.h"
#include "engine/widgets/Label.h"

namespace FontFamily {
namespace {

struct Choice {
  const char* name;
  // Holds for every font whose row gives no spacing of its own.
  float spacingX = -1;
};

// Main and Sub, in the order of LanguageSettings::LanguageList.
constexpr Choice Choices[][2] = {
    {{"EN"}, {"EN"}}, {{"EN"}, {"EN"}}, {{"JP"}, {"JP"}}, {{"TW"}, {"TW"}}, {{"EN"}, {"EN"}},
};
static_assert(std::size(Choices) == LanguageSettings::LanguageList.size());

const Choice& ChoiceOf(FontType type) {
  // GetIndex counts unlisted languages as English, so the row always exists. Spanish has index 4
  // and gets "EN".
  return Choices[LanguageSettings::GetIndex(LanguageSettings::Current())][type == FontType::Sub ? 1 : 0];
}

}  // namespace

const Font& LoadFonts(FontType type) { return Font::Named(ChoiceOf(type).name); }
void SetSpaceX(const Ref<Label>& label, FontType type) { label->spacing.x = ChoiceOf(type).spacingX; }
void ResetFont() { *Label::defaultFace = ChoiceOf(FontType::Main).name; }

}  // namespace FontFamily
