/*
 * Lightings join a list as they are shown, and each match in turn replaces a default that was
 * turned with the camera.
 */
#include "engine/render/Lighting.h"

#include <algorithm>

#include "engine/render/Camera.h"
#include "engine/render/Showing.h"
#include "engine/scene/Layout.h"

COMPONENT("lighting", Lighting, Component,
  layout.Settings("direction, sun, sky, ground, rim", light.direction, light.sun, light.sky, light.ground, light.rim);)

Vec3 Light::ShadowFall() const {
  Vec3 along = direction.Normalized();
  // With along.y at -0.1 it divides by 0.2, so the fall has length 5; a sun from below gets the
  // same floor.
  return along / std::max(-along.y, 0.2f);
}

Light Lighting::For(const Camera& camera) {
  Light found;
  found.direction = camera.object->WorldRotation() * found.direction;
  for (const Ref<Lighting>& lighting : Showing<Lighting>::All()) {
    if (camera.layers.Has(lighting->object->layer)) found = lighting->light;
  }
  return found;
}

void Lighting::OnShow() { Showing<Lighting>::Join(this); }

void Lighting::OnHide() { Showing<Lighting>::Leave(this); }
