/*
 * Offers two ways to resize an effect: Scale multiplies the settings of the particle components,
 * while ScaleByTransform works on the scales of the objects.
 */
#include "core/widgets/effects/ParticleScale.h"

#include "engine/scene/SceneObject.h"
#include "engine/world/Particles.h"

void ParticleScale::Scale(const Ref<Particles>& effect, float scale, bool includeChildren,
                          ParticleScalerOptions options) {
  for (const Ref<Particles>& one : includeChildren ? effect->object->GetAllBelow<Particles>() : std::vector{effect}) {
    one->size *= scale;
    one->speed *= scale;
    one->gravity *= scale;
    if (options.shape) one->area *= scale;
    // The top effect keeps its place; those below move in proportion, so the arrangement keeps its
    // form.
    if (one->object != effect->object) one->object->position *= scale;
  }
}

void ParticleScale::ScaleByTransform(const Ref<Particles>& effect, float scale, bool includeChildren) {
  effect->object->scale *= scale;
  // Children that are to keep their size get the inverse: a scale of 2 gives them 0.5. Zero has no
  // inverse.
  if (includeChildren || scale == 0) return;
  for (const Ref<SceneObject>& child : effect->object->Children()) child->scale *= 1 / scale;
}
