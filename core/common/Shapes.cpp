/*
 * Works out where lines, segments, rays and polygons meet, and places points around ellipses. The
 * polygon forms are built from simpler ones: the 3D ray test tries triangles, and the ground test
 * tries each edge with GetIntersectPoint. An empty optional means that nothing meets, so callers
 * must check it before use.
 */
#include "core/common/Shapes.h"

#include <cmath>
#include <limits>

#include "core/common/Maths.h"
#include "engine/base/Numbers.h"

namespace Common {
namespace {

constexpr float Tiniest = std::numeric_limits<float>::denorm_min();
constexpr float ShortestRay = 0.00001f;

int WholeDegreesOf(float slope) { return Trunc(Atan(slope) * 180 / Pi); }

// Counts the edges that a ray from the point toward +x crosses.
bool IsInside(Vec3 point, std::span<const Vec3> corners, float Vec3::*across) {
  bool inside = false;
  for (size_t i = 0; i < corners.size(); ++i) {
    const Vec3 from = corners[i];
    const Vec3 to = corners[(i + 1) % corners.size()];
    // An edge counts only if exactly one end lies above the point, so a corner on the ray is not
    // counted twice, and a level edge never reaches the division below.
    if ((from.*across > point.*across) == (to.*across > point.*across)) continue;
    const float crossing = (point.*across - from.*across) * (to.x - from.x) / (to.*across - from.*across) + from.x;
    if (point.x < crossing) inside = !inside;
  }
  return inside;
}

float CrossXZ(Vec3 a, Vec3 b) { return a.x * b.z - a.z * b.x; }
float DirectionOf(Vec2 offset) { return Angle(offset.x, offset.y); }

}  // namespace

float DistanceXZ(Vec3 a, Vec3 b) { return Distance(Vec2{a.x, a.z}, Vec2{b.x, b.z}); }

float AngleReflection(float wallSlope, float ballSlope) {
  // A wall of slope 0.5 is 26.57 degrees, cut to 26; with a level ball the turn is 52.
  return float(2 * (WholeDegreesOf(wallSlope) - WholeDegreesOf(ballSlope)));
}

Vec2 GetIntersection(float slope0, Vec2 point0, float slope1, Vec2 point1) {
  // Slope 1 through (0, 0) and slope -1 through (4, 0) give x = 4 / 2 = 2, and then y = 2.
  const float x = (point1.y + point0.x * slope0 - point1.x * slope1 - point0.y) / (slope0 - slope1);
  return {x, point0.y + (x - point0.x) * slope0};
}

// Möller and Trumbore's test: u and v say where in the triangle the ray arrives.
std::optional<Vec3> GetIntersectionTriangle3D(Vec3 p1, Vec3 p2, Vec3 p3, Vec3 from, Vec3 through) {
  const float length = Distance(from, through);
  const Vec3 direction = length > ShortestRay ? (through - from) / length : Vec3{};
  const Vec3 edge1 = p2 - p1;
  const Vec3 edge2 = p3 - p1;
  const Vec3 q = Cross(direction, edge2);
  const float determinant = Dot(edge1, q);
  // Zero when the ray is parallel to the triangle, the triangle has no area, or the two points
  // coincide and leave no direction.
  if (std::fabs(determinant) < Tiniest) return {};

  const Vec3 offset = from - p1;
  const float u = Dot(offset, q) / determinant;
  if (u < 0 || u > 1) return {};
  const Vec3 r = Cross(offset, edge1);
  const float v = Dot(direction, r) / determinant;
  if (v < 0 || u + v > 1) return {};

  const float distance = Dot(edge2, r) / determinant;
  // Refuses hits at or behind the start; written this way round, the test refuses a NaN too.
  if (!(distance > Tiniest)) return {};
  return from + direction * distance;
}

std::optional<Vec3> GetIntersectionPolygon3D(std::span<const Vec3> corners, Vec3 from, Vec3 through) {
  // Splits the polygon into a fan from corner 0, which is sure to cover it exactly only when it is
  // convex. Fewer than three corners never give a hit.
  for (size_t i = 2; i < corners.size(); ++i) {
    if (auto hit = GetIntersectionTriangle3D(corners[0], corners[i - 1], corners[i], from, through)) return hit;
  }
  return {};
}

bool PolygonInsidePointCheckerXZ(Vec3 point, std::span<const Vec3> corners) {
  return IsInside(point, corners, &Vec3::z);
}
bool PolygonInsidePointCheckerXY(Vec3 point, std::span<const Vec3> corners) {
  return IsInside(point, corners, &Vec3::y);
}

std::optional<Vec3> GetIntersectPoint(Vec3 a1, Vec3 a2, Vec3 b1, Vec3 b2) {
  const Vec3 a = a2 - a1;
  const Vec3 b = b2 - b1;
  const float spread = CrossXZ(a, b);
  // Segments on one line end here too, even when they overlap.
  if (spread == 0) return {};
  // With A from (0, 0) to (4, 0) and B from (1, -1) to (1, 3), spread is 16 and both shares are
  // 0.25, so they meet at x = 1.
  const float alongA = CrossXZ(b1 - a1, b) / spread;
  const float alongB = CrossXZ(b1 - a1, a) / spread;
  if (alongA < 0 || alongA > 1 || alongB < 0 || alongB > 1) return {};
  return Vec3{a1.x + a.x * alongA, 0, a1.z + a.z * alongA};
}

std::optional<Vec3> PolygonIntersectPoint(std::span<const Vec3> corners, Vec3 from, Vec3 to) {
  for (size_t i = 0; i < corners.size(); ++i) {
    // Edges are tried in corner order, so the result need not be the crossing nearest to `from`.
    if (auto crossing = GetIntersectPoint(corners[i], corners[(i + 1) % corners.size()], from, to)) return crossing;
  }
  return {};
}

// The angle is the ellipse's parameter, counted before the turn by angleSlope: half axes 2 and 1
// at 45 degrees give an offset of about (1.41, 0.71).
Vec2 GetEllipseXY(float a, float b, float angleSlope, Vec2 center, float angle) {
  const float along = Cos(angle) * a;
  const float across = Sin(angle) * b;
  return {center.x + along * Cos(angleSlope) - across * Sin(angleSlope),
          center.y + along * Sin(angleSlope) + across * Cos(angleSlope)};
}

bool IsInEllipse(float a, float b, float angleSlope, Vec2 center, Vec2 point) {
  const Vec2 rim = GetEllipseXY(a, b, angleSlope, center, angleSlope - DirectionOf(point - center));
  return Distance(center, point) <= Distance(center, rim);
}

Vec2 CheckAreaEllipse(float a, float b, float angleSlope, Vec2 center, Vec2 point) {
  const Vec2 rim = GetEllipseXY(a, b, angleSlope, center, DirectionOf(point - center) - angleSlope);
  return Distance(center, point) <= Distance(center, rim) ? point : rim;
}

Vec2 GetRotation(Vec2 center, Vec2 point, int angle) {
  const Vec2 offset = point - center;
  return {offset.x * Cos(angle) - offset.y * Sin(angle), offset.x * Sin(angle) + offset.y * Cos(angle)};
}

}  // namespace Common
