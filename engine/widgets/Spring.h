// Glides an object to a local position, in real time. On a clipping panel that scrolls it.
#pragma once

#include "engine/scene/SceneObject.h"

class Spring : public Component {
 public:
  static constexpr float Gentle = 8;
  static constexpr float AtOnce = 9999;  // In the next step: nothing moves inside Begin.

  // Replaces the object's spring, with its `finished`. It is switched on until it arrives, and stays readable.
  static Ref<Spring> Begin(const Ref<SceneObject>& object, Vec3 target, float strength = Gentle);

  void OnFrame() override;
  void Release() override { finished = {}; }

  Vec3 target;
  float strength = Gentle;
  Action<> finished;
};
