/*
 * Moves by a share of the remaining way that depends on the time passed and not on the frame rate:
 * at strength 8, 45% is left after 0.1 seconds.
 */
#include "engine/widgets/Spring.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Panel.h"

namespace {

constexpr float NearEnough = 0.5f;

}  // namespace

Ref<Spring> Spring::Begin(const Ref<SceneObject>& object, Vec3 target, float strength) {
  Ref<Spring> spring = object->GetOrAdd<Spring>();
  spring->target = target;
  spring->strength = strength;
  spring->finished = {};
  spring->SetEnabled(true);
  return spring;
}

void Spring::OnFrame() {
  Vec3 next = Mix(target, object->position, Exp(-strength * Clock::Current().realDelta));
  bool arrives = Distance(next, target) < NearEnough;
  if (arrives) next = target;
  if (Ref<Panel> panel = object->Get<Panel>()) panel->ScrollTo(next);
  object->position = next;
  if (!arrives) return;
  // Switched off first, so that a spring begun again inside finished stays on.
  SetEnabled(false);
  finished();
}
