// Which triangle is nearest at each point of a square grid, worked out without a graphics card.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Geometry.h"

class DepthMap {
 public:
  static constexpr int32_t Nothing = -1;

  // A point's x and y count cells from the top left. Its z says how near it is, and must be above 0 and change evenly
  // across the grid; a triangle with a corner at 0 or below is left out, and so is one seen from behind.
  DepthMap(int side, std::span<const Vec3> points, std::span<const uint32_t> indices);

  // 0 where there is nothing, also off the grid.
  float NearnessAt(int x, int y) const { return x < 0 || y < 0 || x >= side || y >= side ? 0 : nearness[y * side + x]; }

  const int side;
  std::vector<float> nearness;
  std::vector<int32_t> triangles;

 private:
  void Fill(int32_t triangle, Vec3 a, Vec3 b, Vec3 c);
};
