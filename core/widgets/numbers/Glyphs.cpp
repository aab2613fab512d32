/*
 * Turns characters into picture names and does the arithmetic for a row of sprites. A caller adds
 * up StepAfter from glyph to glyph, then shifts the whole row by StartOf.
 */
#include "core/widgets/numbers/Glyphs.h"

#include "engine/base/Strings.h"
#include "engine/widgets/Sprite.h"

namespace {

constexpr std::pair<char, const char*> Tokens[] = {{',', "_comma"}, {'.', "_point"}, {'-', "_minus"},  {'+', "_plus"},
                                                   {':', "_2p"},    {'x', "_x"},     {'%', "_percent"}};

}  // namespace

std::string Glyphs::TokenOf(char character) {
  for (auto [known, token] : Tokens) {
    if (known == character) return token;
  }
  // A digit, like any character outside the table, is its own token.
  return {character};
}

std::string Glyphs::ImageOf(std::string_view pattern, std::string_view token) { return Replace(pattern, "$", token); }

Ref<Sprite> Glyphs::Make(const Ref<SceneObject>& parent, int depth, Color color) {
  Ref<Sprite> glyph = SceneObject::Make("Sprite", parent)->Add<Sprite>();
  glyph->object->Hide();
  glyph->pivot = Pivot::Left;
  glyph->depth = depth;
  glyph->color = color;
  return glyph;
}

float Glyphs::StepAfter(const Sprite& glyph, float gap, float gapRate) {
  return gap < 0 ? gapRate * glyph.size.x : gap;
}

float Glyphs::StartOf(NUMBER_ALIGN align, float pen, const Sprite& first, float gap) {
  if (align == NUMBER_ALIGN::LEFT) return 0;
  // With a positive gap the last step is a gap too, though the last glyph takes its full width.
  // Three glyphs 20 wide with a gap of 15 give a pen of 45 and a width of 50, so a centred row
  // starts at -25.
  float width = gap > 0 ? pen + first.size.x - gap : pen;
  return align == NUMBER_ALIGN::RIGHT ? -width : -width / 2;
}
