// How one camera sees the world while it is being drawn.
#pragma once

#include "engine/base/Geometry.h"
#include "engine/render/Lighting.h"

namespace Gl {

struct View {
  // Pixels from the lower left corner of the surface.
  Vec2 ToPixels(Vec3 world) const {
    const auto& m = worldToClip.m;
    float w = m[3] * world.x + m[7] * world.y + m[11] * world.z + m[15];
    return (worldToClip.Point(world).XY() / (w > 1e-4f ? w : 1e-4f) + Vec2{1, 1}) * pixels / 2;
  }

  Mat4 worldToClip;
  Vec2 pixels;
  Vec3 eye;
  Light light;
  bool plain = false;  // At the lowest quality: light by the vertex, and no grain.
};

}  // namespace Gl
