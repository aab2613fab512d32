// One voice of a recipe, sounding.
#pragma once

#include <cstdint>

#include "engine/device/sound/Recipe.h"
#include "engine/device/sound/Samples.h"

namespace Sound {

// The voice from its own start, for a note of that pitch and hold. The seed picks its noise.
Samples Oscillate(const Voice& voice, float pitch, float hold, int rate, uint64_t seed);

}  // namespace Sound
