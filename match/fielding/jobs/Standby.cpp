/*
 * Covers the fielders who have no play on the ball: standing and watching, backing up a base,
 * getting out of the way and slowing down from a run. NoneJobProc asks WhatHeWatches for a point
 * to turn to and an object for his eyes, then lets him idle. AniMoveCheck is the fence test that
 * BreakingProc uses here and the followers use for their own runs.
 */
#include "core/common/Motion.h"
#include "match/field/BallPark.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/fielding/ThrowChoice.h"
#include "match/fielding/jobs/Jobs.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

constexpr int StepsBetweenGlances = 3;
constexpr float TooNearToFace = 2;
constexpr float RelaxSeconds = 0.2f;
// Metres a step: what he loses in each, and the slowest run.
constexpr float BrakingLoss = 0.005f, SlowestBraking = 0.1f;
constexpr float RoomToBrake = 0.6f;

// He turns by where it is in this step, and his eyes follow it as it is drawn.
struct Watched {
  Vec3 point;
  Ref<SceneObject> object;
};

// The ball's holder keeps an eye on the runners, and all others on the ball.
Watched WhatHeWatches(const FieldPlayer& fielder) {
  const DefencePosition holder = ThePlay().m_ballWho;
  if (holder == DefencePosition::NONE) return {BallInPlay().GetCurrPos3(), BallInPlay().m_ballObj};
  if (holder != fielder.part) return {Fielders()[holder].pos, Fielders()[holder].model};
  // An empty answer has no object, so NoneJobProc skips the turn and goes straight to the idle
  // animation. This check also makes sure that Last() below has a runner to return.
  if (Runners().Count() == 0) return {};

  const bool isFreePass = IsStatus(PlayStatus::BaseOnBalls) || IsStatus(PlayStatus::HitByPitched);
  if (const STRunner* runner = isFreePass ? &Runners().Last() : FirstLiveRunner()) {
    return {runner->pos, runner->model};
  }
  // With no live runner to watch, the holder looks at the pitcher, or at the catcher if he is the
  // pitcher himself.
  const FieldPlayer& mate = Fielders()[fielder.part == DefencePosition::P ? DefencePosition::C : DefencePosition::P];
  return {mate.pos, mate.model};
}

bool IsHoldingBackAThrow(const FielderAniManager& ani) {
  for (FielderThrowType kind : {FielderThrowType::Cancel, FielderThrowType::Cancel2}) {
    if (ani.Plays(FielderAniType::Throw, kind)) return ani.m_data.m_aniFrame < ani.GetAniTotFrame(kind);
  }
  return false;
}

}  // namespace

void NoneJobProc(FieldPlayer& fielder) {
  // He looks up on play frames 0, 3, 6 and so on, and does nothing in between.
  if (ThePlay().m_frame % StepsBetweenGlances != 0) return;
  const Watched watched = WhatHeWatches(fielder);
  if (watched.object && Common::DistanceXZ(watched.point, fielder.pos) > TooNearToFace) {
    SetTargetAngle(fielder, watched.point);
    fielder.ani->SetLookAt(true, watched.object);
    // Going idle now would cut off the bluffed throw before its last frame.
    if (IsHoldingBackAThrow(*fielder.ani)) return;
  }
  PlayAnimIdle(fielder, RelaxSeconds);
}

void BackUpProc(FieldPlayer& fielder, int base) {
  const Vec3 place = ThePlay().m_baseBackUpPosition[base];
  if (HasArrived(RunningProc(fielder, place, true))) SetAngleBall(fielder);
  if (fielder.jobFrame < 2) SetTargetAngle(fielder, place);
}

// The job is over when its wait is.
void ShunnerProc(FieldPlayer& fielder) {
  if (fielder.part == DefencePosition::P) fielder.SetJob(FielderJob::None);
}

RunStep BreakingProc(FieldPlayer& fielder) {
  // The speed is read back from the run animation, so the losses add up from step to step. A man
  // who ran at 0.2 needs about twenty steps to come down to 0.1, where he stands still.
  const float speed = fielder.ani->CurrentAni(FielderAniType::Run) - BrakingLoss;
  if (speed <= SlowestBraking || !AniMoveCheck(fielder, fielder.angle, RoomToBrake)) {
    PlayAnimIdle(fielder);
    return RunStep::StandPlay;
  }
  PlayAnimRun(fielder, speed);
  fielder.pos = Common::GetMoveAngleFrame(fielder.pos, fielder.angle, speed);
  return RunStep::Breaking;
}

bool AniMoveCheck(const FieldPlayer& fielder, float angle, float distance) {
  // A negative answer means that the fence is not met between the two points.
  return BallPark::Fence_check(fielder.pos, Common::GetMoveAngleFrame(fielder.pos, angle, distance)) < 0;
}

}  // namespace Fielding
