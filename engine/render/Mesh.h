// Triangles in space. A mesh with bones bends with a figure.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

// How a surface takes the light of an Illustration.
ENUM(Finish, uint8_t, Matte, Face, Hair, Gloss)

struct Mesh {
  struct Vertex {
    Vec3 position;
    Vec3 normal;
    Vec2 uv;  // (0, 0) is the picture's lower left corner.
    Color color;
    // Which of the material's tints multiplies the colour: 0 none, 1 to 4 "_Color1" to "_Color4".
    uint8_t tint = 0;
    std::array<uint8_t, 2> bones{};
    Finish finish{};
    float secondBoneShare = 0;
  };

  static constexpr int MostBones = 48;

  // Call it after changing a mesh that has been drawn.
  void Changed() { onGpu.reset(); }

  std::vector<Vertex> vertices;
  std::vector<uint32_t> indices;  // Three a triangle, clockwise as seen from its front.
  mutable std::shared_ptr<void> onGpu;
};
