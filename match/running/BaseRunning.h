// One runner on the base paths: where he stands, how fast he is, and a step of each of his gaits.
#pragma once

#include "match/running/STRunner.h"

namespace BaseRunning {

// Between pitches he stands so far off his base.
inline constexpr float InitBasePosDis = 4;

// After a walk that forces a run, until it is seen.
inline constexpr int StepsUntilForcedRun = 55;

// Where one stands on a base, and so many metres on the way to the next.
Vec3 RunnerBasePos(int base);
Vec3 GetRunnerDisPos(int base, float distance);
Vec3 RunnerHitterPos(const STRunner& runner);
// Where he crosses the base that he runs to.
Vec3 CrossingPoint(const STRunner& runner, int base);
// What he heads for from `current`: the target itself, or a point beside it if he rounds the base.
Vec3 GetCircleTargetPos(int nextBase, STRunner& runner, Vec3 current, Vec3 target);

// From his card and his skills.
void SetRunnerSpeed(STRunner& runner);
void SetBaseLeadDis(STRunner& runner);
int GetRunnerHitWaitFrame(const STRunner& runner);

// The steps that he needs to get there.
int GetRunArriveFrame(const STRunner& runner, int targetBase);
int GetRunArriveFrame(const STRunner& runner, Vec3 point);

void SetNextBase(STRunner& runner);
void SetAngle(STRunner& runner, float angle);
void SetTargetAngle(STRunner& runner, Vec3 target);
// Brings his figure to where he is.
void SetRunnerPos(STRunner& runner);

// A step. Those that give a truth say whether he stands at his goal.
enum class Arrival { Brakes, RunsThrough };
bool RunningProc(STRunner& runner, Vec3 target, Arrival arrival, float stepLength);
bool WalkingProc(STRunner& runner, Vec3 target);
void BaseRunningProc(STRunner& runner, int targetBase, int nextBase);
void BreakingProc(STRunner& runner);

}  // namespace BaseRunning
