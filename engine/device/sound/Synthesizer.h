// Renders recipes. Any thread may; the same recipe always gives the same samples.
#pragma once

#include "engine/device/sound/Recipe.h"
#include "engine/device/sound/Samples.h"

namespace Sound {

// As long as recipe.Length(), at the recipe's loudness or as near as it gets without clipping.
Samples Render(const Recipe& recipe, int rate = SampleRate);

}  // namespace Sound
