/*
 * Carries a planned catch through to its end and settles what follows from it. CatchAniProc keeps
 * the clock: nothing until the lead-in, then the reach, then the catch or the miss, then the end.
 * On a catch, CatchBall stops the flight and names the holder. CatcherCatchProc_Catch then records
 * the catch and calls off the others, and CatcherCatchProc_CatchEnd hands the play on to throwing.
 * The order matters, as an out on the fly is booked only when the holder is already known.
 */
#include "match/fielding/Catching.h"

#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/field/BallPark.h"
#include "match/fielding/Assignments.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Movement.h"
#include "match/fielding/Situation.h"
#include "match/fielding/ThrowChoice.h"
#include "match/running/Runner.h"
#include "model/cards/UserPlayerData.h"

namespace Fielding {
namespace {

constexpr float WatchesTheBallTo = 3;  // Nearer than that, the clip has his head.

void FaceTheCatch(FieldPlayer& fielder, FielderCatchingType type, Vec3 ball, Vec3 ballBefore) {
  using enum FielderCatchingType;
  if (IsBallHeld()) return SetAngleBall(fielder);
  if (type == HandCatch || type == SlidingCatch) return;
  if (IsRunningCatchAni(type) || type == BaseSpecialCatch) return SetTargetAngle(fielder, ball);
  // He faces back along the ball's path. Two equal points would give no direction, so then he
  // stays as he is.
  if (ball != ballBefore) SetAngle(fielder, HeadingTo(ball, ballBefore));
}

void ShowCatchSkills(const FieldPlayer& fielder, FielderCatchingType type) {
  using enum AppearTimingType;
  if (type == FielderCatchingType::SlidingCatch) fielder.ShowSkills(Appear_DefenceTurn_SlidingCatch);
  if (type == FielderCatchingType::JumpCatch) fielder.ShowSkills(Appear_DefenceTurn_JumpCatch);
  if (type == FielderCatchingType::DivingCatch) fielder.ShowSkills(Appear_DefenceTurn_DivingCatch);
}

void StartReaching(FieldPlayer& fielder, FielderCatchingType type, int cbFrame) {
  const BallData& flight = TheFlight();
  const int frame = std::min(cbFrame, flight.m_checkTotalFrame);
  const Vec3 ball = flight.PositionAt(frame), ballBefore = flight.PositionAt(frame - 1);
  FaceTheCatch(fielder, type, ball, ballBefore);
  fielder.ani->SetParameter("bCatchError", 0);
  fielder.ani->SetCatchPosY((ballBefore.y + ball.y) / 2);
  fielder.ani->PlayAnim(FielderAniType::CatchBefore, float(+type), 0.2f);
  // Goes by the order of the enum: GroundBallCatch_F and the kinds after it take his eyes off the
  // ball.
  if (type >= FielderCatchingType::GroundBallCatch_F) fielder.ani->SetLookAt(false);
  ShowCatchSkills(fielder, type);
}

void SetCatchBeforeAni(FieldPlayer& fielder, FielderCatchingType type, int cbFrame) {
  if (!fielder.ani->Plays(FielderAniType::CatchBefore, type)) StartReaching(fielder, type, cbFrame);
  if (Common::DistanceXZ(fielder.pos, BallInPlay().GetCurrPos3()) < WatchesTheBallTo) fielder.ani->SetLookAt(false);
}

// Must agree with CatchBall, which puts the ball in the same hand.
Ref<SceneObject> CatchingHand(const FieldPlayer& fielder, FielderCatchingType type) {
  return type == FielderCatchingType::HandCatch ? fielder.ani->GetThrowHandPoint() : fielder.ani->GetCatchGlovePoint();
}

// A cover with a runner to see to has no mind for the next throw.
bool TurnsToThrow(const FieldPlayer& fielder, FielderCatchingType type) {
  if (type != FielderCatchingType::NormalCatch && type != FielderCatchingType::HandCatch) return false;
  if (fielder.job == FielderJob::Cover_3B || fielder.job == FielderJob::Cover_Home) return false;
  return std::ranges::none_of(std::array{SecondBase, FirstBase}, [&](int base) {
    return fielder.job == CoverJob(base) && Runners().GetRunnerNextBase(base) >= 0;
  });
}

Vec3 LikelyThrowTarget() {
  if (ThePlay().m_throwBase != NoBase) return BallPark::GetBasePos2(ThePlay().m_throwBase);
  const STRunner* runner = FirstLiveRunner();
  // With no base chosen and no live runner he turns to home plate, which is the origin.
  return runner ? runner->pos : Vec3{};
}

// The clip of the catch plays out while he waits.
CatchAniStep FollowThrough(FieldPlayer& fielder, FielderCatchingType type) {
  fielder.waitFrame = fielder.ani->GetAniAfterFrame(type);
  const float turn = Common::DiffAngle(fielder.angle, HeadingTo(fielder.pos, LikelyThrowTarget()));
  fielder.ani->SetCatchToThrowAngleDiff(TurnsToThrow(fielder, type) ? fielder.ani->TurnToGloveSide(turn) : 0);
  return CatchAniStep::Catch;
}

void CatchOnTheFly(const stCatchAniInfo& plan) {
  FielderData& play = ThePlay();
  Fielders().AddOut(Runners().Count() - 1);
  Runners().SetFlyOutTargetBase();
  // Once the normal catch is made the other plans can no longer succeed, and GetFlyOutCatcher
  // passes them over.
  if (plan == play.m_normalCatch) play.m_dynamicCatch.bSuc = play.m_slidingCatch.bSuc = play.m_divingCatch.bSuc = false;
  play.m_bFlyOut = true;
}

void CallOffTheOthers(DefencePosition catcher) {
  for (FielderJob job : CatcherJobs) {
    const stCatchAniInfo& other = ThePlay().PlanOf(job);
    // A man whose catch clip for that plan is already running keeps his job.
    if (IsPlanLive(job) && other.def != catcher && !Fielders()[other.def].ani->Plays(FielderAniType::Catch, other.type))
      Fielders().SetJob(other.def, FielderJob::None);
  }
  if (ThePlay().m_backUpCatch.Exists()) Fielders().SetJob(ThePlay().m_backUpCatch.def, FielderJob::None);
}

void HoldTheCatch(const stCatchAniInfo& plan) {
  FielderData& play = ThePlay();
  play.m_realCatchInfo = plan;
  play.m_firstCatcherWho = plan.def;
  // A catch on the very frame of the bounce still counts as on the fly.
  if (TheFlight().m_boundFrame >= plan.cbFrame && play.m_ballWho == plan.def && IsStatus(PlayStatus::Hitting))
    CatchOnTheFly(plan);
  CallOffTheOthers(plan.def);
}

}  // namespace

CatchAniStep CatchAniProc(FieldPlayer& fielder, FielderCatchingType type, int cbFrame, bool catchingFlag) {
  const int remaining = cbFrame - TheFlight().m_frame;
  // With a lead-in of 12 and the catch at frame 80, he does nothing through frame 67, reaches from
  // 68 to 80, and has the ball or misses it from 81 on.
  if (remaining > fielder.ani->GetAniBeforeFrame(type)) return CatchAniStep::None;
  if (remaining >= 0) {
    SetCatchBeforeAni(fielder, type, cbFrame);
    if (catchingFlag) BallInPlay().HomeIn(CatchingHand(fielder, type), cbFrame);
    return CatchAniStep::CatchBeforeAni;
  }
  if (catchingFlag && !HoldsBall(fielder)) {
    // The clip has to start before CatchBall, which asks the animator what is playing to choose
    // between hand and glove.
    fielder.ani->PlayAnim(FielderAniType::Catch, float(+type));
    // If another man has the ball, he goes through the motion and takes nothing.
    if (!IsBallHeld()) {
      CatchBall(fielder);
      PlayEffect("07_effect_pitched ball1");
    }
    return FollowThrough(fielder, type);
  }
  // A miss can be reported for as long as its clip lasts: with 20 frames, up to 19 after cbFrame.
  // From then on the catch is simply over.
  if (!catchingFlag && !HoldsBall(fielder) && remaining > -fielder.ani->GetAniAfterFrame(type)) {
    fielder.ani->PlayAnim(FielderAniType::CatchError, float(+type));
    Events().ballMissed(fielder);
    return FollowThrough(fielder, type);
  }
  ReadAngleBack(fielder);
  return CatchAniStep::CatchAniEnd;
}

void CatchBall(FieldPlayer& fielder) {
  BallData& flight = TheFlight();
  flight.m_bBallCreate = false;
  // Ends the flight at this frame, unless it was due to end sooner.
  flight.m_frameTotal = std::min(flight.m_frameTotal, flight.m_frame);
  ThePlay().m_ballWho = fielder.part;
  if (fielder.ani->Plays(FielderAniType::Catch, FielderCatchingType::HandCatch)) {
    PositionThrowHandBall(fielder);
  } else {
    PositionGloveBall(fielder);
  }
  // The holder and the ball's place are set by now, but catchFlow gets this catch only after the
  // event.
  Events().ballTaken(fielder);
  Fielders().catchFlow.push_back(fielder.part);
}

// The plan comes by value, since CatchOnTheFly changes the plans in ThePlay() along the way.
void CatcherCatchProc_Catch(stCatchAniInfo plan) {
  FieldPlayer& fielder = Fielders()[plan.def];
  // A man who comes late must not record his catch over that of the one who has the ball.
  if (ThePlay().m_state != FielderState::Catching || (IsBallHeld() && !HoldsBall(fielder))) return;
  if (plan.bSuc) {
    HoldTheCatch(plan);
  } else {
    MissTheCatch(plan);
  }
  if (plan.type == FielderCatchingType::SlidingCatch || plan.type == FielderCatchingType::DivingCatch)
    InGame().inGameGoPool->ShowDust(fielder.pos);
  fielder.ani->SetLookAt(false);
}

void CatcherCatchProc_CatchEnd(stCatchAniInfo plan) {
  FieldPlayer& fielder = Fielders()[plan.def];
  // The play has left the catching state, so he gives up his job and is looked after on his own.
  if (ThePlay().m_state != FielderState::Catching) {
    Fielders().SetJob(plan.def, FielderJob::None);
    return SecondJobSetting(fielder);
  }
  SetSecondJob();
  if (!plan.bSuc || !HoldsBall(fielder)) return;
  Fielders().SetState(FielderState::Throwing);
  ReSetJob();
  BaseTagCheck(plan);
}

// A forecast from the plans, so it can answer before the ball comes down. With the bounce at frame
// 90, a catch at 90 counts and one at 91 does not. If several plans would do, the order of
// CatcherJobs decides.
DefencePosition GetFlyOutCatcher() {
  for (FielderJob job : CatcherJobs) {
    const stCatchAniInfo& plan = ThePlay().PlanOf(job);
    if (IsPlanLive(job) && plan.bSuc && plan.cbFrame <= TheFlight().m_boundFrame) return plan.def;
  }
  return DefencePosition::NONE;
}

}  // namespace Fielding

// Tells of an out that is still to come as well; m_bFlyOut is set once it has been made.
bool Fielder::IsFlyOut() { return Fielding::GetFlyOutCatcher() != DefencePosition::NONE; }

Vec3 Fielder::WhereTheBallIs() {
  // A held ball is taken to be where its holder stands, not where his glove is.
  return m_data.m_ballWho == DefencePosition::NONE ? BallInPlay().GetCurrPos3() : (*this)[m_data.m_ballWho].pos;
}
