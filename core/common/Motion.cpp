/*
 * Moves a point one step toward a target or along an angle, and solves the flight of a thrown
 * ball. Directions are read back through the half-degree Sin and Cos, so a step may stray a little
 * from the true line. The search for a speed with a drop starts near the level throw's speed and
 * tests each candidate with DropAt.
 */
#include "core/common/Motion.h"

#include <algorithm>
#include <cmath>

#include "core/common/Maths.h"
#include "core/common/Shapes.h"
#include "engine/base/Numbers.h"

namespace Common {
namespace {

constexpr float DropTolerance = 0.3f;
// A flat throw needs a speed without end, from which a search in small steps would never come down.
constexpr float FastestSearchedSpeed = 10'000;

// How far below the release the ball is at that distance.
float DropAt(float distance, float v0, float angle, float gravity) {
  const float rising = v0 * Sin(angle) / gravity;
  // Time since the peak: what is flown past the level landing point, plus the fall from the peak
  // to release height, which takes as long as the rise.
  const float falling = (distance - GetArcDistance(v0, angle, gravity)) / (v0 * Cos(angle)) + rising;
  return 0.5f * gravity * (falling * falling - rising * rising);
}

}  // namespace

Vec2 GetMoveTargetFrame(Vec2 current, Vec2 target, float speed) {
  const float angle = Angle(target.x - current.x, target.y - current.y);
  const Vec2 next = current + Vec2{Cos(angle), Sin(angle)} * speed;
  // A tiny negative angle plus 360 can round to 360 itself; fmod brings that back to 0 and keeps
  // the quadrant within 0 to 3.
  const int quadrant = Trunc(std::fmod(angle < 0 ? angle + 360 : angle, 360.0f) / 90);
  const bool goesRight = quadrant == 0 || quadrant == 3;
  const bool goesUp = quadrant == 0 || quadrant == 1;
  // Each axis stops at the target on its own. Toward 225 degrees both coordinates fall, so the
  // larger value is kept.
  return {goesRight ? std::min(next.x, target.x) : std::max(next.x, target.x),
          goesUp ? std::min(next.y, target.y) : std::max(next.y, target.y)};
}

Vec3 GetMoveTargetFrame(Vec3 current, Vec3 target, float speed) {
  const Vec2 next = GetMoveTargetFrameXZ(current, target, speed);
  return {next.x, 0, next.y};
}

Vec2 GetMoveTargetFrameXZ(Vec3 current, Vec3 target, float speed) {
  return GetMoveTargetFrame(Vec2{current.x, current.z}, Vec2{target.x, target.z}, speed);
}

Vec3 GetMoveAngleFrame(Vec3 current, float targetAngle, float speed) {
  return {current.x + Cos(targetAngle) * speed, current.y, current.z + Sin(targetAngle) * speed};
}

Bearing TurnToGo(Bearing now, Bearing next) {
  constexpr float MostInAStep = 7;  // Degrees: half round takes half a second.
  const float turn = DiffAngle(now.heading, next.heading);
  if (std::fabs(turn) <= MostInAStep) return next;
  const float heading = now.heading + (turn < 0 ? -MostInAStep : MostInAStep);
  // Facing 0 with a step toward 90, he turns to 7 and covers Cos(83), about 0.12 of the step.
  // Beyond a quarter turn the cosine is negative, and he turns on the spot.
  const float pace = DistanceXZ(now.place, next.place) * std::max(Cos(DiffAngle(heading, next.heading)), 0.0f);
  return {GetMoveAngleFrame(now.place, heading, pace), heading};
}

float GetArcMaxHeight(float v0, float angle, float gravity) {
  const float upward = v0 * Sin(angle);
  return upward * upward / (gravity + gravity);
}

float GetArcDistance(float v0, float angle, float gravity) { return v0 * v0 * Cos(angle) * Sin(angle) * 2 / gravity; }

float GetArcV0(float distance, float angle, float gravity) {
  return std::sqrt(distance * gravity / (Cos(angle) * 2 * Sin(angle)));
}

float GetArcV0(float distance, float drop, float angle, float gravity) {
  const float first = GetArcV0(distance, angle, gravity) + 2;
  if (first > FastestSearchedSpeed) return first;
  float step = -0.4f;
  for (float speed = first; speed > 0; speed += step) {
    if (std::fabs(drop - DropAt(distance, speed, angle, gravity)) < DropTolerance) return speed;
    // From 20 the tries are 20, 20.2, 19.8, 20, 19.6: up 0.2 and down 0.4 in turn, so the search
    // sinks and must end.
    step = step > 0 ? -0.4f : 0.2f;
  }
  return first;
}

int GetFrame(float speed, float angle, float distance, float frameTime) {
  return Trunc(double(Trunc(distance / (Cos(angle) * speed) / frameTime)) + 2);
}

}  // namespace Common
