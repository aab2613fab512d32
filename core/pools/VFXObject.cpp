/*
 * Ends an effect once its play time is over. Showing it calls Init, which starts WaitAndReturn;
 * that one hides the effect itself or leaves the choice between pool and destruction to Return.
 */
#include "core/pools/VFXObject.h"

#include "engine/world/Particles.h"

namespace {

float LengthOf(const Particles& system) {
  bool emits = system.rate > 0 || !system.bursts.empty();
  if (!emits) return 0;
  float stream = system.rate > 0 ? system.duration : 0;
  // The last burst in the list counts as the latest, so the list must be in order of time.
  float lastBurst = system.bursts.empty() ? 0 : system.bursts.back().time;
  // An upper bound, as stream and bursts may overlap: delay 1, longest life 3, duration 5 and a
  // last burst at 4 give 13.
  return system.delay + VFXHelper::GetStartLiftTime(system) + stream + lastBurst;
}

}  // namespace

SCREEN(VFXObject, Screen,
  OPTIONAL(renderers)
  SETTINGS(playtime, usePlaytime, isNotDestroy)
  EVENTS(Return))

void VFXObject::Init() {
  if (usePlaytime) Restart(countdown, WaitAndReturn());
}

Sequence VFXObject::WaitAndReturn() {
  co_await Seconds(playtime);
  // An index of -1 means that no pool has claimed the effect.
  if (cacheIndex == -1 && isNotDestroy) {
    object->Hide();
  } else {
    Return();
  }
}

void VFXObject::Return() {
  if (goPool) {
    goPool->Return(cacheIndex, Self(this));
  } else {
    object->Destroy();
  }
}

void VFXObject::SetParent(const Ref<SceneObject>& parent) {
  object->SetParent(parent);
  object->ResetPlacement();
}

void VFXObject::ChangeLayer(int layer) {
  for (const Ref<Drawable>& renderer : renderers) {
    if (renderer) renderer->object->layer = layer;
  }
}

float VFXHelper::CalculateParticleLength(const std::vector<Ref<Particles>>& systems, bool afterImage) {
  float longest = 0;
  for (const Ref<Particles>& system : systems) {
    longest = std::max(longest, afterImage ? GetStartLiftTime(*system) : LengthOf(*system));
  }
  return longest;
}

float VFXHelper::GetStartLiftTime(const Particles& system) { return std::max(system.lifetime.x, system.lifetime.y); }
