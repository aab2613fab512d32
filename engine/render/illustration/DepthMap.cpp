/*
 * Scans triangles into a square grid on the processor, keeping for each cell the greatest nearness
 * and the triangle it came from. The constructor hands every three indices to Fill, which sorts
 * the corners by y and walks the rows between them.
 */
#include "engine/render/illustration/DepthMap.h"

#include <algorithm>

namespace {

// The first cell whose middle is not before that place.
int CellFrom(float place, int side) { return side - static_cast<int>(std::clamp<float>(side + 0.5f - place, 0, side)); }

// Two triangles that share an edge get the same numbers for it, so that no cell falls between them.
float Crossing(Vec3 upper, Vec3 lower, float y) {
  return upper.x + (lower.x - upper.x) * (y - upper.y) / (lower.y - upper.y);
}

}  // namespace

DepthMap::DepthMap(int side, std::span<const Vec3> points, std::span<const uint32_t> indices)
    : side(side), nearness(side * side), triangles(side * side, Nothing) {
  for (size_t i = 0; i + 2 < indices.size(); i += 3) {
    Fill(static_cast<int32_t>(i / 3), points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]);
  }
}

void DepthMap::Fill(int32_t triangle, Vec3 a, Vec3 b, Vec3 c) {
  const Vec3 plane = Cross(b - a, c - a);
  // Written as a negation so that a plane with NaN is dropped too, before the divisions by
  // plane.z.
  if (!(plane.z > 0) || std::min({a.z, b.z, c.z}) <= 0) return;
  const float perX = -plane.x / plane.z, perY = -plane.y / plane.z;

  if (b.y < a.y) std::swap(a, b);
  if (c.y < b.y) std::swap(b, c);
  if (b.y < a.y) std::swap(a, b);
  // In a grid of 8, corners at y 2.5 and 4.5 give rows 2 and 3: the end row belongs to the next
  // triangle.
  for (int row = CellFrom(a.y, side), endRow = CellFrom(c.y, side); row < endRow; row++) {
    const float y = row + 0.5f;
    const float one = Crossing(a, c, y), other = y < b.y ? Crossing(a, b, y) : Crossing(b, c, y);
    const int first = CellFrom(std::min(one, other), side), end = CellFrom(std::max(one, other), side);
    float near = a.z + perX * (first + 0.5f - a.x) + perY * (y - a.y);
    float* nearest = nearness.data() + row * side;
    int32_t* shown = triangles.data() + row * side;
    for (int x = first; x < end; x++, near += perX) {
      // On a tie the earlier triangle stays. This must come before nearest[x] is raised.
      shown[x] = near > nearest[x] ? triangle : shown[x];
      nearest[x] = std::max(near, nearest[x]);
    }
  }
}
