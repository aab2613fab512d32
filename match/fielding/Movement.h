// Not called by the game: SetFielderObjectsReplay.
// One step of a fielder on his feet, and the animations that go with what he does. Speeds are metres a step.
#pragma once

#include <span>

#include "match/fielding/Fielder.h"

struct FielderAniData;

ENUM(RunStep, int32_t, Running, Walking, Standing, Breaking, StandPlay)

constexpr bool HasArrived(RunStep step) { return step == RunStep::Standing || step == RunStep::StandPlay; }

namespace Fielding {

// Near enough to stop.
bool IsThere(const FieldPlayer& fielder, Vec3 target);
// With the flag he slows down over the last metres.
RunStep RunningProc(FieldPlayer& fielder, Vec3 target, float speed, bool breakingFlag);
inline RunStep RunningProc(FieldPlayer& fielder, Vec3 target, bool breakingFlag) {
  return RunningProc(fielder, target, fielder.speed, breakingFlag);
}
RunStep SlowRunningProc(FieldPlayer& fielder, Vec3 target);
RunStep WalkingProc(FieldPlayer& fielder, Vec3 target);
// He keeps his eyes on the ball.
RunStep SideStepProc(FieldPlayer& fielder, Vec3 target);
// Whatever animation plays goes on.
void MovingProc(FieldPlayer& fielder, Vec3 target, float speed);
// Fielders and runners step aside for each other, so that nobody stands in anybody. It is only seen: their places may
// decide the next play (GivingWay.cpp).
void MakeRoom();

// His facing: a heading, a point, the ball or its holder, and where an animation has turned him.
void SetAngle(FieldPlayer& fielder, float angle);
void SetTargetAngle(FieldPlayer& fielder, Vec3 target);
void SetAngleBall(FieldPlayer& fielder);
void ReadAngleBack(FieldPlayer& fielder);

void PlayAnimIdle(FieldPlayer& fielder, float fade = 0);
void PlayAnimRun(FieldPlayer& fielder, float speed);
void PlayAnimThrow(FieldPlayer& fielder, FielderThrowType type, float fade);
// He thinks better of a throw. Draws from the match's list.
void PlayAnimThrowCancel(FieldPlayer& fielder);
// Sets all nine up anew, to go on from their snapshots.
void SetFielderObjectsReplay(std::span<const FielderAniData, FIELDER_NUM> recorded);

// Where he has the ball.
void PositionThrowHandBall(const FieldPlayer& fielder);
void PositionGloveBall(const FieldPlayer& fielder);

}  // namespace Fielding
