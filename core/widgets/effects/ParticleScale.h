// Not called by the game.
// Makes a particle effect larger or smaller.
#pragma once

#include "engine/base/Ref.h"

class Particles;

struct ParticleScalerOptions {
  bool shape = true;  // The box in which particles appear.
};

namespace ParticleScale {

// By its settings. The effects below it also move outward.
void Scale(const Ref<Particles>& effect, float scale, bool includeChildren = true, ParticleScalerOptions options = {});
// By the scale of its object, which sizes, speeds and gravity follow.
void ScaleByTransform(const Ref<Particles>& effect, float scale, bool includeChildren = true);

}  // namespace ParticleScale
