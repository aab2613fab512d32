/*
 * Turns the points of a layout into a shape, and a shape into the knots of one throw. Shape groups
 * the flat list into knots with handles; Thrown mirrors them for a left-hander, widens the handles
 * and lays them along the line between arrival and release. The result is the chain of knots that
 * BezierCalculator walks.
 */
#include "match/pitch/CsBezierCurve.h"

#include "core/FilePathDefines.h"
#include "core/settings/ResourceManager.h"

namespace {

// Away from its knot, and in depth away from the middle of its curve.
Vec3 Widened(Vec3 handle, Vec3 knot, float middleZ, float by) {
  // A handle 0.2 beside its knot lies 0.3 beside it when widened by 0.5, and stays put when
  // widened by 0.
  return handle + (handle - Vec3{knot.x, knot.y, middleZ}) * by;
}

Vec3 InTheField(Vec3 point, const PitchDelivery& delivery) {
  constexpr float Span = PitchShape::StartBallZ - PitchShape::EndBallZ;
  const Vec3 &arrival = delivery.arrival, toHand = delivery.release - arrival;
  // At depth 0 the line adds nothing, so the path crosses at the arrival. A release 18.4 in front
  // of it leaves depths unscaled, since 18.4 + 3.5 is the span.
  return ToVec3(point.XY() + arrival.XY() + toHand.XY() * (point.z / Span),
                arrival.z + point.z * (toHand.z - PitchShape::EndBallZ) / Span);
}

}  // namespace

PitchShape PitchShape::Load(std::string_view name) {
  const Ref<SceneObject> made =
      ResourceManager::CreateSceneObject(FilePathDefines::BallTypeBezier + std::string(name), false);
  made->Destroy();
  return made->Get<CsBezierCurve>()->Shape();
}

std::vector<BezierSegment> PitchShape::Thrown(const PitchDelivery& delivery) const {
  const Vec3 mirror{delivery.leftHand ? -1.0f : 1.0f, 1, 1};
  std::vector<BezierSegment> placed;
  for (size_t i = 0; i < knots.size(); ++i) {
    const Vec3 knot = knots[i].Position * mirror;
    const Vec3 start = knots[i].startTangent * mirror, end = knots[i].endTangent * mirror;
    // The first knot has no curve before it; taking the handle's own depth as the middle keeps
    // that depth unwidened.
    const float middleBefore = i > 0 ? (placed.back().Position.z + knot.z) / 2 : start.z;
    const float middleAfter = i + 1 < knots.size() ? (knots[i + 1].Position.z + knot.z) / 2 : end.z;
    placed.push_back({i > 0 ? InTheField(knot, delivery) : delivery.release,
                      InTheField(Widened(start, knot, middleBefore, delivery.angleUp), delivery),
                      InTheField(Widened(end, knot, middleAfter, delivery.angleUp), delivery)});
  }
  return placed;
}

SCREEN(CsBezierCurve, Screen, SETTINGS(points, spin))

PitchShape CsBezierCurve::Shape() const {
  // One knot and three points a curve make 4, 7 or 10 points; an empty list is refused as well.
  if (points.size() % 3 != 1) Fail("The path " + object->name + " does not end in a knot");
  PitchShape shape{.spin = spin};
  for (size_t i = 0; i < points.size(); i += 3)
    shape.knots.push_back({points[i], points[i > 0 ? i - 1 : i], points[std::min(i + 1, points.size() - 1)]});
  return shape;
}
