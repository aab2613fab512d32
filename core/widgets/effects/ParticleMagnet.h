// Draws the particles of an effect to a point, ever faster, and hides the effect when the last has arrived.
#pragma once

#include <string>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Particles;

class ParticleMagnet : public Screen {
 public:
  // Between two points of the UI's world. The effect itself emits the first of the `count` particles; `firstArrival`
  // runs once. The sound, one of "Sound/FX/", is played for each that arrives.
  void StartMagnet(Vec3 start, Vec3 target, Action<> firstArrival, int count = -1, const Ref<SceneObject>& parent = {},
                   std::string sound = {}, float size = 1);
  void StartMagnet(const Ref<SceneObject>& from, const Ref<SceneObject>& to, Action<> firstArrival, int count = -1,
                   float size = 1);
  // One frame's pull. True if there was nothing left to pull.
  bool ParticlePull();

  Ref<Particles> particle;  // With `inWorld`.
  Vec3 magnetPoint;
  float waitTime = 0;  // Seconds of free flight.
  Action<> endCallback;

  // These count in half screen heights, 450 units. A particle's speed is pullPower over its distance.
  float pullPower = 5;
  float maxDistance = 0.5f;  // Farther ones are no slower.
  float endDistance = 0.1f;  // Nearer ones have arrived.

  // With a startSize above 0, particles take on the endSize as they come near.
  float startSize = -1;
  float endSize = -1;

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Restart(flight, ParticleMove()); }

  Sequence ParticleMove();
  void Arrive();

  Running flight;
  Held<> remainingCallback{this};
  std::string soundName;
};
