// How a camera must turn and zoom to have some points in its picture. Angles are degrees.
#pragma once

#include <span>

#include "engine/base/Geometry.h"

struct Composition {
  // The tightest that holds them all, with `margin` times their extent in view. `aspect` is width over height.
  static Composition Around(Vec3 eye, std::span<const Vec3> points, float aspect, float margin);

  // A share of the way to another.
  Composition Toward(const Composition& other, float turnShare, float zoomShare) const;
  // Turned no more than it takes to have that point in a part of the picture, whose edges are at -1 and 1.
  Composition Holding(Vec3 eye, Vec3 point, float aspect, Rect part) const;

  Quat Rotation() const { return Quat::Euler({-rise, heading, 0}); }

  float heading = 0;  // Clockwise from centre field.
  float rise = 0;
  float fieldOfView = 0;
};
