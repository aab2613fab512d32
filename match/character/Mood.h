// How a player takes what has just happened, which shows in the way he walks, runs and stands: see Person.states. It is
// only seen, and decides nothing.
#pragma once

#include "engine/scene/Component.h"

class Animator;

class Mood : public Component {
 public:
  enum Feeling : int8_t { Beaten = -1, Calm, Glad };

  static void Set(const Ref<SceneObject>& model, Feeling feeling);

 private:
  void OnFixedAnimate() override;
  void OnHide() override;

  void Show(float newShare);

  Ref<Animator> animator;
  Feeling wanted = Calm;
  float share = 0;  // Of the feeling in his bearing, which changes by degrees.
};
