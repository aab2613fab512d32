// Whether the pictures that are drawn over a text leave it to be read: they are looked at pixel by pixel.
#pragma once

#include "engine/widgets/Survey.h"

namespace Overlay {

// One that hides a part of the text; absent if what they hide is next to nothing, or all of it, as is then meant.
const Survey::Painting* HiderOf(const Survey::Text& text, const std::vector<const Survey::Painting*>& above);

}  // namespace Overlay
