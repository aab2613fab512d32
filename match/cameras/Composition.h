// How a camera must turn and zoom to have some points in its picture. Angles are degrees.
#pragma once

#include <span>

#include "engine/base/Geometry.h"
#include "engine/base/Numbers.h"

// Moves what has a weight toward where it is wanted: it sets off and arrives softly. What moves at an even pace it
// follows twice the lag behind.
template <class T>
void Pull(T& at, T& speed, T wanted, float lag, float seconds) {
  const T gap = at - wanted, pull = speed + gap / lag;
  const float left = Exp(-seconds / lag);
  at = wanted + (gap + pull * seconds) * left;
  speed = (speed - pull * (seconds / lag)) * left;
}

struct Composition {
  // The tightest that holds them all, with `margin` times their extent in view. `aspect` is width over height.
  static Composition Around(Vec3 eye, std::span<const Vec3> points, float aspect, float margin);

  // Pulls it toward another. The speed is that of the two angles, and of the lens's logarithm.
  void PullTo(const Composition& other, Vec3& speed, float lag, float seconds);
  // Turned no more than it takes to have that point in a part of the picture, whose edges are at -1 and 1.
  Composition Holding(Vec3 eye, Vec3 point, float aspect, Rect part) const;

  Quat Rotation() const { return Quat::Euler({-rise, heading, 0}); }

  float heading = 0;  // Clockwise from centre field.
  float rise = 0;
  float fieldOfView = 0;
};
