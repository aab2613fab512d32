/*
 * Moves the fielders between the halves, one step a call, either off to the dugout or out to their
 * starting places, leaving the steps themselves to the walking and running procs and settling pace
 * and final facing here.
 */
#include "core/common/Chance.h"
#include "core/common/Motion.h"
#include "match/field/BallPark.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/fielding/jobs/Jobs.h"

namespace Fielding {
namespace {

constexpr int StepsBeforeLeaving = 26;
constexpr float SlowestRunOut = 0.1f, FastestRunOut = 0.2f;  // Metres a step.

}  // namespace

void DockOutProc(FieldPlayer& fielder) {
  if (fielder.jobFrame < StepsBeforeLeaving) return;
  const Vec3 dugout = Fielders().dockOutPos;
  // Taken before the movement proc runs, so that TurnToGo can set the old place and heading
  // against the new ones.
  const Common::Bearing before{fielder.pos, fielder.ani->Heading()};
  const bool walks = IsOfBattery(fielder.part) || HoldsBall(fielder);
  if (HasArrived(walks ? WalkingProc(fielder, dugout) : SlowRunningProc(fielder, dugout))) {
    SetTargetAngle(fielder, BallPark::m_moundPosition);
  }
  const auto [place, heading] = Common::TurnToGo(before, {fielder.pos, fielder.angle});
  fielder.pos = place;
  SetAngle(fielder, heading);
}

void DockOutToDefenceProc(FieldPlayer& fielder) {
  // Zero stands for a pace not drawn yet. He draws it once and keeps it, or his speed would jump
  // about at every step.
  if (fielder.m_start_runSpeed == 0) fielder.m_start_runSpeed = Common::Rand(SlowestRunOut, FastestRunOut);
  const RunStep step = IsOfBattery(fielder.part)
                           ? SlowRunningProc(fielder, fielder.startPos)
                           : RunningProc(fielder, fielder.startPos, fielder.m_start_runSpeed, true);
  if (HasArrived(step)) SetTargetAngle(fielder, {});
}

}  // namespace Fielding
