// Not called by the game: PolygonInsidePointCheckerXY, PolygonIntersectPoint, IsInEllipse, CheckAreaEllipse,
// GetRotation.
// Lines, polygons and ellipses on the field. The ground is the plane of x and z; angles are degrees.
#pragma once

#include <optional>
#include <span>

#include "engine/base/Geometry.h"

namespace Common {

using ::Distance;
float DistanceXZ(Vec3 a, Vec3 b);

// The turn that reflects a ball off a wall. A slope is rise over run, and counts in whole degrees.
float AngleReflection(float wallSlope, float ballSlope);
// Of two lines, each given by its slope and a point. The slopes differ.
Vec2 GetIntersection(float slope0, Vec2 point0, float slope1, Vec2 point1);

// Where the ray from one point through another meets the shape, which may be beyond the second point.
std::optional<Vec3> GetIntersectionTriangle3D(Vec3 p1, Vec3 p2, Vec3 p3, Vec3 from, Vec3 through);
std::optional<Vec3> GetIntersectionPolygon3D(std::span<const Vec3> corners, Vec3 from, Vec3 through);

bool PolygonInsidePointCheckerXZ(Vec3 point, std::span<const Vec3> corners);
bool PolygonInsidePointCheckerXY(Vec3 point, std::span<const Vec3> corners);

// Where a segment crosses another, or the first edge of a polygon, on the ground: y is 0. Parallels never cross.
std::optional<Vec3> GetIntersectPoint(Vec3 a1, Vec3 a2, Vec3 b1, Vec3 b2);
std::optional<Vec3> PolygonIntersectPoint(std::span<const Vec3> corners, Vec3 from, Vec3 to);

// An ellipse has the half axes a and b, and is turned by angleSlope.
Vec2 GetEllipseXY(float a, float b, float angleSlope, Vec2 center, float angle);
bool IsInEllipse(float a, float b, float angleSlope, Vec2 center, Vec2 point);
// The point itself when it is inside, else the ellipse's point for its direction.
Vec2 CheckAreaEllipse(float a, float b, float angleSlope, Vec2 center, Vec2 point);

// The point's offset from the center, turned; the center is not added back.
Vec2 GetRotation(Vec2 center, Vec2 point, int angle);

}  // namespace Common
