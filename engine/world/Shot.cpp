/*
 * Keeps a camera's place and lens on a scene object and moves it after its targets. Begin settles
 * where the shot starts and whether the first Track goes straight to the targets; Track then
 * closes part of each gap per call.
 */
#include "engine/world/Shot.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Layout.h"

COMPONENT("shot", Shot, Component,
  OPTIONAL(follow, lookAt)
  SETTINGS(id, blend, blendSeconds, blendsFrom, fieldOfView, nearest, farthest)
  SETTINGS(followOffset, lookOffset, followLag, lookLag, startsAtCamera, startsAtHome)
  layout.Set("sees", layers);)

Framing Shot::GetFraming() const {
  return {object->WorldPosition(), object->WorldRotation(), fieldOfView, nearest, farthest};
}

void Shot::SetFraming(const Framing& framing) {
  object->SetWorldPosition(framing.position);
  object->SetWorldRotation(framing.rotation);
  fieldOfView = framing.fieldOfView;
  nearest = framing.nearest;
  farthest = framing.farthest;
}

void Shot::Begin(const Framing& camera) {
  // Kept from the first Begin alone, so later ones return to the same spot.
  if (!home) home = object->position;
  if (startsAtHome) object->position = *home;
  if (startsAtCamera) SetFraming(camera);
  jumps = !startsAtCamera;
  object->Show();
  begun();
}

void Shot::Track(float seconds) {
  // Exponential, so two steps of 0.1 s close as much of a gap as one of 0.2 s.
  auto share = [&](float lag) { return jumps || lag <= 0 ? 1 : 1 - Exp(-seconds / lag); };
  if (follow) {
    object->SetWorldPosition(Mix(object->WorldPosition(), follow->WorldPosition() + followOffset, share(followLag)));
  }
  Vec3 toTarget = lookAt ? lookAt->WorldPosition() + lookOffset - object->WorldPosition() : Vec3();
  if (toTarget != Vec3()) {
    // By direction, so that the horizon stays level on the way.
    object->SetWorldRotation(
        Quat::Looking(Slerp(object->WorldRotation(), Quat::Looking(toTarget), share(lookLag)) * Vec3::Forward));
  }
  jumps = false;
}
