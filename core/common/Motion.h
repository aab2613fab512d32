// A frame's step of a runner or fielder, and the arc of a thrown ball. Angles are degrees.
#pragma once

#include "engine/base/Geometry.h"

namespace Common {

// One step of that length, never past the target. The form for the field gives a point on the ground.
Vec2 GetMoveTargetFrame(Vec2 current, Vec2 target, float speed);
Vec3 GetMoveTargetFrame(Vec3 current, Vec3 target, float speed);
Vec2 GetMoveTargetFrameXZ(Vec3 current, Vec3 target, float speed);
// Keeps its height.
Vec3 GetMoveAngleFrame(Vec3 current, float targetAngle, float speed);

struct Bearing {
  Vec3 place;
  float heading = 0;
};
// What comes of a step that leads another way than he faces: he turns round as a person does, and goes only where he
// faces by then.
Bearing TurnToGo(Bearing now, Bearing next);

// v0 is the speed at the release, and gravity is positive.
float GetArcMaxHeight(float v0, float angle, float gravity);
float GetArcDistance(float v0, float angle, float gravity);
float GetArcV0(float distance, float angle, float gravity);
// For a landing `drop` below the release, to within 0.3. When no speed does that, the level one plus 2.
float GetArcV0(float distance, float drop, float angle, float gravity);

// The frames that the ball needs to cover the distance over the ground, and two more.
int GetFrame(float speed, float angle, float distance, float frameTime);

}  // namespace Common
