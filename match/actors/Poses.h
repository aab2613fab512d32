// What people's poses have in common.
#pragma once

#include "core/common/Chance.h"
#include "engine/world/Animator.h"

inline constexpr float PoseFadeSeconds = 0.2f;
inline constexpr float AtSpeed = 0.08f;  // Metres a step. Who stops from more than that has to pull up.

// Chooses one of so many ways to play the next state.
inline void SetRandomMotionBlend(Animator& anim, int motions) {
  anim.SetFloat("RandomMotion", float(Common::Rand(0, motions)) / float(motions - 1));
}
