#include "core/common/Shapes.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/field/Ball.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/Catching.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/jobs/Jobs.h"

namespace {

constexpr int ChaseShownFrom = 21;        // Steps into the play.
constexpr int CloseUpBeforeLanding = 87;  // Steps.
constexpr int TimeToCallForIt = 40;       // Steps before the catch.
constexpr float OnHisSpot = 0.01f;

void ShowChaseSkill(FieldPlayer& fielder) {
  if (std::exchange(fielder.DefenceMoveSkillCheck, true)) return;
  fielder.ShowSkills(AppearTimingType::Appear_DefenceTurn_Move);
}

// A fly to the outfield that would end the half is shown from close by.
void FilmLastFly(const stCatchAniInfo& plan) {
  using enum VirCamType;
  FielderData& play = Fielders().m_data;
  const BallData& ball = BallInPlay().m_data;
  const VirCamType shot = Cameras().CurrentVirtualCamId;
  if (shot == Defence_FlyOutFront || shot == Defence_FlyOutBack) return;
  if (play.m_state != FielderState::Catching || play.m_ballWho != DefencePosition::NONE || !ball.m_hitFlag) return;
  if (ball.m_frame < ball.m_boundFrame - CloseUpBeforeLanding) return;
  if (Game().m_data.m_outCount < GameManager::OUT_MAX - 1) return;
  if (!IsOutfielder(plan.def) || !IsOutfielder(Fielding::GetCatcher())) return;

  Cameras().CameraSet(plan.angle >= 0 ? Defence_FlyOutBack : Defence_FlyOutFront);
  play.rotationCamera = Effect_OutFieldOutChange;
}

void GiveUpTheChase(FieldPlayer& fielder) {
  fielder.SetJob(FielderJob::None);
  if (HasArrived(Fielding::BreakingProc(fielder))) Fielding::SecondJobSetting(fielder);
}

bool IsWaitingForIt(const FielderAniManager& ani) {
  return ani.Plays(FielderAniType::CallPlay) || ani.Plays(FielderAniType::CatchBeforeIdle);
}

// He is there early: he calls the others off, or just gets set.
void WaitForTheBall(FieldPlayer& fielder, FielderCatchingType type) {
  if (IsWaitingForIt(*fielder.ani)) return;
  if (!fielder.ani->Plays(FielderAniType::Idle)) {
    Fielding::SetAngleBall(fielder);
    Fielding::PlayAnimIdle(fielder);
  } else if (type == FielderCatchingType::NormalCatch) {
    fielder.ani->PlayAnim(FielderAniType::CatchBeforeIdle, 0, 0.3f);
  } else {
    fielder.ani->PlayAnim(FielderAniType::CallPlay, 0);
  }
}

// It is too early to reach for the ball.
void CatcherCatchNone(FieldPlayer& fielder, const stCatchAniInfo& plan) {
  const FielderData& play = Fielders().m_data;
  if (play.m_state != FielderState::Catching) {
    if (play.m_ballWho != fielder.part) GiveUpTheChase(fielder);
    return;
  }
  if (Fielding::IsRunningCatchAni(plan.type)) {
    Fielding::RunningProc(fielder, plan.caPos, plan.runningSpeed, false);
    return;
  }
  const bool isEarly = Common::DistanceXZ(fielder.pos, plan.caPos) < OnHisSpot &&
                       plan.cbFrame - BallInPlay().m_data.m_frame > TimeToCallForIt;
  if (fielder.part == play.m_normalCatch.def && isEarly) return WaitForTheBall(fielder, plan.type);
  if (IsWaitingForIt(*fielder.ani)) return;
  if (HasArrived(Fielding::RunningProc(fielder, plan.caPos, plan.runningSpeed, false))) Fielding::SetAngleBall(fielder);
}

}  // namespace

void Fielding::CatcherCatchProc(FieldPlayer& fielder) {
  FielderData& play = Fielders().m_data;
  const FielderJob job = fielder.job;
  stCatchAniInfo plan = play.PlanOf(job);  // A copy: a miss makes new plans.
  if (play.m_frame >= ChaseShownFrom && job != FielderJob::BackUpCatcher) {
    ShowChaseSkill(fielder);
    FilmLastFly(plan);
  }

  const bool isHis = play.m_ballWho == DefencePosition::NONE || play.m_ballWho == fielder.part;
  const bool willHoldIt = play.m_state == FielderState::Catching && isHis && plan.bSuc;
  play.PlanOf(job).aniStep = plan.aniStep = CatchAniProc(fielder, plan.type, plan.cbFrame, willHoldIt);
  switch (plan.aniStep) {
    case CatchAniStep::None: return CatcherCatchNone(fielder, plan);
    case CatchAniStep::CatchBeforeAni:
      if (Fielding::IsRunningCatchAni(plan.type)) MovingProc(fielder, plan.caPos, plan.runningSpeed);
      return;
    case CatchAniStep::Catch: return CatcherCatchProc_Catch(plan);
    case CatchAniStep::CatchAniEnd: return CatcherCatchProc_CatchEnd(plan);
  }
}
