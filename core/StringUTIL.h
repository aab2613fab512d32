// Not called by the game.
// Vectors and prices as text. Placeholders are filled by Format of engine/base/Format.h.
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Geometry.h"

namespace StringUTIL {

// "1.5,2,3". An empty text is zero; too few numbers throw.
Vec2 StrToVec2(std::string_view text);
Vec3 StrToVec3(std::string_view text);

// In the money of a culture such as "en-US". Without one, "1,235" and for a debt "(1,235)".
std::string ValueToPrice(double value, std::string_view cultureCode = {});
// A text that is no number stays as it is.
std::string ValueToPrice(std::string_view value, std::string_view cultureCode = {});
// Empty for a code that no country pays with.
std::string GetCucurrencySymbol(std::string_view code);

}  // namespace StringUTIL
