/*
 * Runs a fielder towards the place where the ball is expected, without a catch of his own. Both
 * procs first go through KeepsFollowing, which refreshes the goal and ends the job once he is near
 * it or the fence is in his way. Only then do they move him, at a full run or at a pace that falls
 * as the ball nears the fence.
 */
#include "match/fielding/Situation.h"
#include "match/fielding/jobs/Jobs.h"

namespace Fielding {
namespace {

constexpr float NearEnoughToFollow = 8;
constexpr float ShortOfTheFence = 2;
// Steps before the ball leaves the park.
constexpr int JogsFrom = 70, WalksFrom = 25;

Vec3 WhereTheBallGoes() {
  const BallData& ball = TheFlight();
  if (ball.m_bBound && ball.m_bFoulAngle) return ball.PositionAt(ball.m_boundFrame);
  const stCatchAniInfo& plan = ThePlay().m_normalCatch;
  return plan.Exists() ? plan.cbPos : ball.PositionAt(ball.m_checkTotalFrame);
}

// Keeps the goal in his own plan. False if he is not to go on.
bool KeepsFollowing(FieldPlayer& fielder) {
  // The job stays his in this case. He merely takes no step.
  if (ThePlay().m_state != FielderState::Catching) return false;
  const Vec3 goal = WhereTheBallGoes();
  if (fielder.cInfo.cbPos != goal) {
    fielder.cInfo.cbPos = goal;
    SetTargetAngle(fielder, goal);
  }

  const bool isAtTheFence = LeavesThePark(TheFlight()) && !AniMoveCheck(fielder, fielder.angle, ShortOfTheFence);
  if (!isAtTheFence && Common::DistanceXZ(fielder.pos, goal) >= NearEnoughToFollow) return true;
  fielder.SetJob(FielderJob::None);
  return false;
}

}  // namespace

void BallFollowerProc(FieldPlayer& fielder) {
  if (KeepsFollowing(fielder)) RunningProc(fielder, fielder.cInfo.cbPos, true);
}

// He sees that it is gone.
void BallFollowerSlowProc(FieldPlayer& fielder) {
  if (!KeepsFollowing(fielder)) return;
  const BallData& ball = TheFlight();
  // With the fence at frame 200 and the ball at 140, 60 steps are left: fewer than 70 but not
  // fewer than 25, so he jogs. Once the ball is over, the number is negative and he walks.
  const int stepsLeft = ball.m_fenceOverFrame - ball.m_frame;
  if (stepsLeft < WalksFrom) {
    WalkingProc(fielder, fielder.cInfo.cbPos);
  } else if (stepsLeft < JogsFrom) {
    SlowRunningProc(fielder, fielder.cInfo.cbPos);
  } else {
    RunningProc(fielder, fielder.cInfo.cbPos, false);
  }
}

}  // namespace Fielding
