#include "match/fielding/Movement.h"

#include "core/common/Motion.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"

namespace Fielding {
namespace {

constexpr float ThereWithin = 0.1f;
constexpr float WalkingPace = 0.03f, SideStepPace = 0.06f, JoggingPace = 0.08f;

// He brakes over the last metres, if he has got into his stride at all.
constexpr float BrakingDistance = 3;
constexpr int StepsToStride = 10;
constexpr float PaceLostInAStep = 0.005f, SlowestBrakingPace = 0.1f, BrakedWithin = 0.05f;

RunStep ComeToRest(FieldPlayer& fielder) {
  PlayAnimIdle(fielder);
  return RunStep::StandPlay;
}

void RunOneStep(FieldPlayer& fielder, Vec3 target, float speed) {
  PlayAnimRun(fielder, speed);
  MovingProc(fielder, target, speed);
}

RunStep BrakeToward(FieldPlayer& fielder, Vec3 target) {
  if (!fielder.ani->Plays(FielderAniType::Run) || Common::DistanceXZ(fielder.pos, target) < BrakedWithin)
    return ComeToRest(fielder);
  const float pace = fielder.ani->CurrentAni(FielderAniType::Run);
  RunOneStep(fielder, target, std::max(pace - PaceLostInAStep, SlowestBrakingPace));
  return RunStep::Breaking;
}

void HoldBallAt(const Ref<SceneObject>& point) {
  Ball& ball = BallInPlay();
  ball.SetParent(point);
  ball.SetBallTrail(false);
  ball.SetShadow(false);
}

}  // namespace

bool IsThere(const FieldPlayer& fielder, Vec3 target) { return Common::DistanceXZ(fielder.pos, target) <= ThereWithin; }

RunStep RunningProc(FieldPlayer& fielder, Vec3 target, float speed, bool breakingFlag) {
  const bool inStride = fielder.runningFrame++ >= StepsToStride;
  const bool there = IsThere(fielder, target);
  if (!breakingFlag || !there) SetTargetAngle(fielder, target);
  if (there) return ComeToRest(fielder);
  if (breakingFlag && inStride && Common::DistanceXZ(fielder.pos, target) < BrakingDistance)
    return BrakeToward(fielder, target);
  RunOneStep(fielder, target, speed);
  return RunStep::Running;
}

RunStep SlowRunningProc(FieldPlayer& fielder, Vec3 target) {
  if (IsThere(fielder, target)) return ComeToRest(fielder);
  RunOneStep(fielder, target, JoggingPace);
  SetTargetAngle(fielder, target);
  return RunStep::Running;
}

RunStep WalkingProc(FieldPlayer& fielder, Vec3 target) {
  if (IsThere(fielder, target)) return ComeToRest(fielder);
  MovingProc(fielder, target, WalkingPace);
  fielder.ani->PlayAnim(FielderAniType::Walk, 1);
  SetTargetAngle(fielder, target);
  return RunStep::Walking;
}

RunStep SideStepProc(FieldPlayer& fielder, Vec3 target) {
  PlayAnimIdle(fielder);
  if (fielder.pos.x == target.x && fielder.pos.z == target.z) return RunStep::Standing;
  SetAngleBall(fielder);
  fielder.ani->ShuffleAside(Common::DiffAngle(fielder.angle, HeadingTo(fielder.pos, target)) > 0);
  MovingProc(fielder, target, SideStepPace);
  return RunStep::Walking;
}

void MovingProc(FieldPlayer& fielder, Vec3 target, float speed) {
  fielder.pos = Common::GetMoveTargetFrame(fielder.pos, target, speed);
}

void SetAngle(FieldPlayer& fielder, float angle) {
  fielder.angle = angle;
  fielder.ani->TurnTo(angle);
}

void SetTargetAngle(FieldPlayer& fielder, Vec3 target) {
  constexpr float SamePoint = 1e-5f;
  if (Common::DistanceXZ(fielder.pos, target) >= SamePoint) SetAngle(fielder, HeadingTo(fielder.pos, target));
}

void SetAngleBall(FieldPlayer& fielder) {
  SetTargetAngle(fielder, IsBallHeld() ? Fielders()[ThePlay().m_ballWho].pos : BallInPlay().GetCurrPos3());
}

void ReadAngleBack(FieldPlayer& fielder) { fielder.angle = fielder.ani->Heading(); }

void PlayAnimIdle(FieldPlayer& fielder, float fade) {
  fielder.ani->PlayAnim(FielderAniType::Idle, float(+FielderIdleType::Stand), fade);
}

void PlayAnimRun(FieldPlayer& fielder, float speed) { fielder.ani->PlayAnim(FielderAniType::Run, speed); }

void PlayAnimThrow(FieldPlayer& fielder, FielderThrowType type, float fade) {
  fielder.ani->PlayAnim(FielderAniType::Throw, float(+type), fade);
}

void PlayAnimThrowCancel(FieldPlayer& fielder) {
  PlayAnimThrow(fielder, Game().GetRandomRatio(50) ? FielderThrowType::Cancel : FielderThrowType::Cancel2, 0.2f);
}

void SetFielderObjectsReplay(std::span<const FielderAniData, FIELDER_NUM> recorded) {
  for (DefencePosition part : AllFielders) {
    Fielders().FielderSetting(part);
    Fielders()[part].ani->Restore(recorded[+part]);
  }
}

void PositionThrowHandBall(const FieldPlayer& fielder) { HoldBallAt(fielder.ani->GetThrowHandPoint()); }

void PositionGloveBall(const FieldPlayer& fielder) { HoldBallAt(fielder.ani->GetCatchGlovePoint()); }

}  // namespace Fielding

void Fielder::FielderReady() {
  for (FieldPlayer& fielder : All()) {
    if (fielder.part > DefencePosition::C) fielder.ani->SetParameter("bPitching", 1);
  }
}
