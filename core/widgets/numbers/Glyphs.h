// What the two sprite numbers share: how a character finds its picture, and how a row of them is spaced.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"

class Sprite;

ENUM(NUMBER_ALIGN, int32_t, CENTER, LEFT, RIGHT)

namespace Glyphs {

// "7" for 7, "_comma" for a comma.
std::string TokenOf(char character);
// The pattern "number$" and the token "_comma" give "number_comma".
std::string ImageOf(std::string_view pattern, std::string_view token);
// A hidden sprite whose origin is the middle of its left edge.
Ref<Sprite> Make(const Ref<SceneObject>& parent, int depth, Color color);

// From a glyph's origin to the next one's: the gap, or with a negative gap a share of the glyph's width.
float StepAfter(const Sprite& glyph, float gap, float gapRate);
// Where a row starts whose steps add up to `pen`.
float StartOf(NUMBER_ALIGN align, float pen, const Sprite& first, float gap);

}  // namespace Glyphs
