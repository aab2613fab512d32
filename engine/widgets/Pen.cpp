/*
 * Turns rectangles and triangles into quads on the draw list. Box and Wedge only work out corners
 * and picture shares; Add places and colours them with the pen's state at that moment.
 */
#include "engine/widgets/Pen.h"

#include "engine/paint/Picture.h"

Vec2 SizeOf(const Picture& picture) { return {static_cast<float>(picture.width), static_cast<float>(picture.height)}; }

void Pen::Box(const Rect& rect, const Ref<Picture>& picture, const Rect& part) const {
  // Both rectangles are walked in the same order, from the lower left by the upper left, so each
  // corner gets its part of the picture.
  auto corners = [](const Rect& of) {
    return std::array{of.min, Vec2{of.min.x, of.max.y}, of.max, Vec2{of.max.x, of.min.y}};
  };
  Add(corners(rect), corners(part), picture);
}

void Pen::Wedge(const Rect& rect, const Ref<Picture>& picture, std::array<Vec2, 3> shares) const {
  // The doubled last point leaves the quad's second triangle without area.
  std::array<Vec2, 4> uvs{shares[0], shares[1], shares[2], shares[2]}, points;
  for (size_t i = 0; i < points.size(); ++i) points[i] = rect.min + rect.Size() * uvs[i];
  Add(points, uvs, picture);
}

void Pen::Add(const std::array<Vec2, 4>& points, const std::array<Vec2, 4>& uvs, const Ref<Picture>& picture) const {
  Quad quad{.uvs = uvs};
  for (size_t i = 0; i < points.size(); ++i) quad.corners[i] = world.Point(ToVec3(points[i]));
  quad.colors.fill(color * tint);
  list.Add(quad, picture, style);
}

void Pen::ScaleAbout(Vec2 centre, Vec2 factor) {
  // The shift keeps the centre in place: for 10 and a factor of 2 it is -10, and -10 + 2 * 10 is
  // 10 again.
  world = world * Mat4::Placing(ToVec3(centre - centre * factor), {}, ToVec3(factor, 1));
}
