/*
 * Runs a fielder who is after a loose ball, one step at a time. CatcherCatchProc reads the plan
 * for his job and lets CatchAniProc say how far the catch has come: before it he runs, waits or
 * gives up, during the reach he keeps moving, and the catch and its end go to their own
 * procedures. On the way it may show his chase skill and switch to the slow-motion camera.
 */
#include "match/cameras/MainCamera.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/Catching.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/fielding/jobs/Jobs.h"

namespace Fielding {
namespace {

constexpr int ChaseShownFrom = 21;     // Steps into the play.
constexpr int SlowBeforeLanding = 87;  // Steps.
constexpr int TimeToCallForIt = 40;    // Steps before the catch.

void ShowChaseSkill(FieldPlayer& fielder) {
  // The flag keeps the skill from being shown again at every step of the chase.
  if (fielder.DefenceMoveSkillCheck) return;
  fielder.DefenceMoveSkillCheck = true;
  fielder.ShowSkills(AppearTimingType::Appear_DefenceTurn_Move);
}

// A fly to the outfield that would end the half ends in slow motion.
void FilmLastFly(const stCatchAniInfo& plan) {
  using enum VirCamType;
  FielderData& play = ThePlay();
  const BallData& ball = TheFlight();
  const VirCamType shot = Cameras().CurrentVirtualCamId;
  // Once either shot is on, it is left alone, so the camera is not set anew each step.
  if (shot == Defence_FlyOutFront || shot == Defence_FlyOutBack) return;
  if (play.m_state != FielderState::Catching || IsBallHeld() || !ball.m_hitFlag) return;
  // With the landing due at frame 200, the shot can start from frame 113.
  if (ball.m_frame < ball.m_boundFrame - SlowBeforeLanding) return;
  if (OutsToGo() > 1) return;
  // Both the man in this plan and the current catcher must be outfielders.
  if (!IsOutfielder(plan.def) || !IsOutfielder(GetCatcher())) return;

  Cameras().CameraSet(plan.angle >= 0 ? Defence_FlyOutBack : Defence_FlyOutFront);
  play.rotationCamera = Effect_OutFieldOutChange;
}

void GiveUpTheChase(FieldPlayer& fielder) {
  fielder.SetJob(FielderJob::None);
  if (HasArrived(BreakingProc(fielder))) SecondJobSetting(fielder);
}

bool IsWaitingForIt(const FielderAniManager& ani) {
  return ani.Plays(FielderAniType::CallPlay) || ani.Plays(FielderAniType::CatchBeforeIdle);
}

// He is there early: he calls the others off, or just gets set.
void WaitForTheBall(FieldPlayer& fielder, FielderCatchingType type) {
  if (IsWaitingForIt(*fielder.ani)) return;
  // The first call only turns him to the ball and sets him idle; the gesture follows on a later
  // step, once the idle is playing.
  if (!fielder.ani->Plays(FielderAniType::Idle)) {
    SetAngleBall(fielder);
    PlayAnimIdle(fielder);
  } else if (type == FielderCatchingType::NormalCatch) {
    fielder.ani->PlayAnim(FielderAniType::CatchBeforeIdle, 0, 0.3f);
  } else {
    fielder.ani->PlayAnim(FielderAniType::CallPlay, 0);
  }
}

// It is too early to reach for the ball.
void CatcherCatchNone(FieldPlayer& fielder, const stCatchAniInfo& plan) {
  const FielderData& play = ThePlay();
  // The ball is no longer there to be caught, so whoever does not hold it breaks off.
  if (play.m_state != FielderState::Catching) {
    if (!HoldsBall(fielder)) GiveUpTheChase(fielder);
    return;
  }
  // A catch on the run has no stop at the spot, so his arrival is not looked at.
  if (IsRunningCatchAni(plan.type)) {
    RunningProc(fielder, plan.caPos, plan.runningSpeed, false);
    return;
  }
  // With the catch at frame 150, he counts as early up to frame 109; at 110 only 40 steps are
  // left.
  const bool isEarly = IsThere(fielder, plan.caPos) && plan.cbFrame - TheFlight().m_frame > TimeToCallForIt;
  if (fielder.part == play.m_normalCatch.def && isEarly) return WaitForTheBall(fielder, plan.type);
  // When the time runs below that limit, a gesture already begun plays on instead of being broken
  // by a new run.
  if (IsWaitingForIt(*fielder.ani)) return;
  if (!HasArrived(RunningProc(fielder, plan.caPos, plan.runningSpeed, false))) return;
  SetAngleBall(fielder);
  // This range test leans on the order of the enum's values, so a type put in between them is
  // included too.
  fielder.ani->AwaitBall(plan.type >= FielderCatchingType::GroundBallCatch_F &&
                         plan.type <= FielderCatchingType::HandCatch);
}

}  // namespace

void CatcherCatchProc(FieldPlayer& fielder) {
  FielderData& play = ThePlay();
  const stCatchAniInfo plan = play.PlanOf(fielder.job);  // A copy: a miss makes new plans.
  if (play.m_frame >= ChaseShownFrom && fielder.job != FielderJob::BackUpCatcher) {
    ShowChaseSkill(fielder);
    FilmLastFly(plan);
  }

  const bool isHis = !IsBallHeld() || HoldsBall(fielder);
  // If another man has the ball by now, the animation is told that he fails, though the plan
  // itself still says that he succeeds.
  const bool willHoldIt = play.m_state == FielderState::Catching && isHis && plan.bSuc;
  switch (CatchAniProc(fielder, plan.type, plan.cbFrame, willHoldIt)) {
    case CatchAniStep::None: return CatcherCatchNone(fielder, plan);
    // He goes on toward the spot while he reaches, since the reach can begin before he is there.
    case CatchAniStep::CatchBeforeAni: return MovingProc(fielder, plan.caPos, plan.runningSpeed);
    case CatchAniStep::Catch: return CatcherCatchProc_Catch(plan);
    case CatchAniStep::CatchAniEnd: return CatcherCatchProc_CatchEnd(plan);
  }
}

}  // namespace Fielding
