/*
 * Turns its object in the camera hook by copying the camera's world rotation. It does not aim at
 * the camera's position, so labels side by side stay parallel.
 */
#include "engine/world/Billboard.h"

#include "engine/render/Camera.h"
#include "engine/scene/Layout.h"

COMPONENT("billboard", Billboard, Component, OPTIONAL(camera) SETTINGS(upright, reversed))

void Billboard::OnCameras() {
  Ref<Camera> watcher = Watcher();
  if (!watcher) return;
  Quat turn = watcher->object->WorldRotation();
  if (upright) turn = Quat::About(Vec3::Up, turn.ToEuler().y);
  object->SetWorldRotation(reversed ? turn * Quat::About(Vec3::Up, 180) : turn);
}

Ref<Camera> Billboard::Watcher() const {
  if (camera) return camera;
  Ref<Camera> highest;
  for (const Ref<Camera>& candidate : Camera::All()) {
    // Cameras with a target are passed over, and the last match wins.
    if (!candidate->target && candidate->layers.Has(object->layer)) highest = candidate;
  }
  return highest;
}
