// The flight of a ball from its launch until it lies still: a chain of arcs without drag, each from one touch of the
// ground or the fence to the next. It depends on nothing but what it is given.
#pragma once

#include "match/field/BallData.h"
#include "match/field/Fence.h"

namespace BallFlight {

inline constexpr float Gravity = 9.8f;

struct Conditions {
  Fence::Posts fence;
  float frameSeconds = 0.02f;
  // The share of its speed that a ball keeps. The first is the most that it can be.
  float firstBounce = 0.78f, laterBounce = 0.7f, fenceBounce = 0.12f;
  // The same for a first bounce that near to home plate.
  float nearBounce = 0, nearDistance = 0;
  float stopSpeed = 1;
};

// Any but a batted ball keeps what the flight says of the batted one before it: its launch, and whether it was foul.
void Compute(BallData& flight, BallLaunch launch, const Conditions& conditions);

}  // namespace BallFlight
