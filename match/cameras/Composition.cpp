#include "match/cameras/Composition.h"

#include <algorithm>

#include "engine/base/Numbers.h"

namespace {

// Heading and rise.
Vec2 Bearing(Vec3 way) {
  return Vec2{Atan2(way.x, way.z), Atan2(way.y, Vec2{way.x, way.z}.Length())} * RadiansToDegrees;
}

}  // namespace

Composition Composition::Around(Vec3 eye, std::span<const Vec3> points, float aspect, float margin) {
  // Headings count from the first point's, so that a view toward the stands does not tear at 180.
  const Vec2 first = Bearing(points.front() - eye);
  Rect box{{0, first.y}, {0, first.y}};
  for (Vec3 point : points) {
    const Vec2 bearing = Bearing(point - eye);
    box = box.Including({DeltaAngle(first.x, bearing.x), bearing.y});
  }
  return {first.x + box.Centre().x, box.Centre().y, std::max(box.Size().y, box.Size().x / aspect) * margin};
}

void Composition::PullTo(const Composition& other, Vec3& speed, float lag, float seconds) {
  Vec3 at{0, rise, Ln(fieldOfView)};
  Pull(at, speed, {DeltaAngle(heading, other.heading), other.rise, Ln(other.fieldOfView)}, lag, seconds);
  *this = {heading + at.x, at.y, Exp(at.z)};
}

Composition Composition::Holding(Vec3 eye, Vec3 point, float aspect, Rect part) const {
  const float halfHeight = Tan(fieldOfView / 2 * DegreesToRadians);
  const auto degrees = [](float slope) { return Atan(slope) * RadiansToDegrees; };
  const Rect reach{{degrees(part.min.x * halfHeight * aspect), degrees(part.min.y * halfHeight)},
                   {degrees(part.max.x * halfHeight * aspect), degrees(part.max.y * halfHeight)}};
  const Vec2 bearing = Bearing(point - eye);
  const Vec2 off{DeltaAngle(heading, bearing.x), bearing.y - rise};
  return {heading + off.x - Clamp(off.x, reach.min.x, reach.max.x),
          rise + off.y - Clamp(off.y, reach.min.y, reach.max.y), fieldOfView};
}
