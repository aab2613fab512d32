/*
 * Turns plans that say who, when and where into something that can be played: a clip, a spot to
 * stand on, a moment to set off and a running speed. The clip has to be chosen first, because its
 * lead-in and its reach decide the rest. The set-off functions then shorten the fielder's
 * waitFrame where the run would take too long. SetCatchAniPos places him, may shorten the wait
 * once more and settles the speed, so both the plan and the fielder are changed on the way.
 */
#include "match/fielding/CatchStances.h"

#include "core/common/Motion.h"
#include "match/fielding/CatchPlans.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"

namespace Fielding {
namespace {

// Heights of the ball.
constexpr float AnkleHigh = 0.3f, KneeHigh = 0.5f, ThighHigh = 0.7f, ChestHigh = 1.3f;
// He sets off so much sooner under a fly ball.
constexpr int FlyBallHeadStart = 15;
// Of his speed. What is left of the way then, he covers while he reaches for the ball.
constexpr float FastestBurst = 1.5f;

bool ThrowsLeft(const stCatchAniInfo& plan) { return Fielders()[plan.def].ani->m_data.m_bThrowLeftHand; }

// 0 is straight in toward home plate, and 180 straight back.
float RunBearing(const stCatchAniInfo& plan) {
  return Common::DiffAngle(HeadingTo(plan.cbPos, {}), HeadingTo(Fielders()[plan.def].pos, plan.cbPos));
}

// With time to spare he gets in front of it. The clips are a right-hander's.
FielderCatchingType GroundBallSide(const stCatchAniInfo& plan, FielderCatchingType front, FielderCatchingType left,
                                   FielderCatchingType right) {
  const float bearing = RunBearing(plan);
  // That leaves the side clips for a run within 20 degrees of square across, with no more than 2 m
  // to spare.
  if (plan.dis < -2 || std::fabs(bearing) <= 70 || std::fabs(bearing) >= 110) return front;
  return (bearing > 0) != ThrowsLeft(plan) ? left : right;
}

// He has time to camp under a high one.
bool WaitsUnderIt(const stCatchAniInfo& plan) {
  const BallData& flight = TheFlight();
  const float top = Common::GetArcMaxHeight(flight.m_startV, flight.m_startAngleY, Ball::GRAVITY);
  const bool lofted = top > 5 || flight.m_startAngleY > 25, towering = top > 15 || flight.m_startAngleY > 30;
  // A dis below zero is the metres he has to spare, so -4 means 4 m early. A towering ball asks
  // for more than 5 m, but then its height at the catch does not matter.
  return (lofted && plan.dis < -4 && plan.cbPos.y > ThighHigh) || (towering && plan.dis < -5);
}

FielderCatchingType StandingKind(const stCatchAniInfo& plan) {
  using enum FielderCatchingType;
  constexpr float Trickling = 5;
  const BallData& flight = TheFlight();
  if (plan.cbFrame <= flight.m_boundFrame) return WaitsUnderIt(plan) ? FlyBallCatch : NormalCatch;
  if (plan.cbPos.y >= KneeHigh) return NormalCatch;
  if (plan.cbPos.y < AnkleHigh && flight.VelocityAt(std::min(plan.cbFrame, flight.m_checkTotalFrame)) < Trickling)
    return HandCatch;
  return GroundBallSide(plan, GroundBallCatch_F, GroundBallCatch_L, GroundBallCatch_R);
}

FielderCatchingType RunningKind(const stCatchAniInfo& plan) {
  using enum FielderCatchingType;
  if (plan.cbPos.y < KneeHigh)
    return GroundBallSide(plan, GroundBallCatch_Run_F, GroundBallCatch_Run_L, GroundBallCatch_Run_R);
  // This is not one of the kinds caught in full stride, so between 0.5 and 1.3 m he is timed to be
  // there before the clip begins.
  if (plan.cbPos.y <= ChestHigh) return NormalCatch;
  if (std::fabs(RunBearing(plan)) > 135) return FlyBallCatchRun_Back;
  return (plan.cbPos.x > Fielders()[plan.def].pos.x) != ThrowsLeft(plan) ? FlyBallCatchRun_R : FlyBallCatchRun_L;
}

// He reacts as much sooner as the run and the clip's lead-in need.
void SetOffInTime(stCatchAniInfo& plan) {
  FieldPlayer& fielder = Fielders()[plan.def];
  const float ready =
      plan.moveDis / fielder.speed + float(fielder.ani->GetAniBeforeFrame(plan.type)) + float(fielder.waitFrame);
  // Say the run takes 80 steps, the lead-in 15 and the wait 20, which is 115 in all, for a catch
  // at frame 100: the wait drops to 5. A wait that would fall below zero is cut off there.
  if (ready > float(plan.cbFrame)) fielder.waitFrame += plan.cbFrame - Trunc(ready);
  fielder.waitFrame = std::max(fielder.waitFrame, 0);
  SetCatchAniPos(plan, fielder.pos, fielder.waitFrame);
}

void SetOffForLunge(stCatchAniInfo& plan, FielderCatchingType leadIn) {
  FieldPlayer& fielder = Fielders()[plan.def];
  // The lead-in costs him ground on top of what he lacks already. At 0.25 m a step, a lead-in of
  // 20 frames and a dis of 1 make 6 m, so he sets off 24 steps sooner.
  const float lacking = fielder.speed * float(fielder.ani->GetAniBeforeFrame(leadIn)) + plan.dis;
  if (lacking > 0) fielder.waitFrame = std::max(fielder.waitFrame - Trunc(lacking / fielder.speed), 0);
  SetCatchAniPos(plan, fielder.pos, fielder.waitFrame);
}

// Where his feet are when the glove meets the ball.
Vec3 StandPoint(const stCatchAniInfo& plan) {
  using enum FielderCatchingType;
  const auto shortBy = [&](float metres) { return Common::GetMoveAngleFrame(plan.cbPos, plan.angle, -metres); };
  switch (plan.type) {
    case GroundBallCatch_Run_F:
    case GroundBallCatch_Run_R:
    case GroundBallCatch_Run_L: return shortBy(1);
    case FlyBallCatchRun_L:
    case FlyBallCatchRun_R:
    case FlyBallCatchRun_Back: return shortBy(0.6f);
    case GroundBallCatch_R:
    case GroundBallCatch_L:
    case HandCatch: return shortBy(0.4f);
    case DivingCatch: return shortBy(0.2f);
    case JumpCatch: return plan.cbPos;
    case SlidingCatch:
      return Common::GetMoveAngleFrame(shortBy(0.5f), float(Trunc(plan.angle) + (ThrowsLeft(plan) ? 90 : -90)), 0.5f);
    default:
      // He stands half a metre farther along the ball's path, as the next frame shows it, so that
      // it comes to him from the front.
      return Common::GetMoveAngleFrame(plan.cbPos, HeadingTo(plan.cbPos, TheFlight().PositionAt(plan.cbFrame + 1)),
                                       0.5f);
  }
}

float ErrorClipLength(FielderCatchingType type) {
  using enum FielderCatchingType;
  switch (type) {
    case GroundBallCatch_Run_F:
    case GroundBallCatch_Run_R:
    case GroundBallCatch_Run_L:
    case JumpCatch: return 1;
    case DivingCatch: return 0.85f;
    case SlidingCatch: return 1.7f;
    default: return 0;
  }
}

}  // namespace

bool IsRunningCatchAni(FielderCatchingType type) {
  using enum FielderCatchingType;
  static constexpr FielderCatchingType InStride[] = {
      GroundBallCatch_Run_F, GroundBallCatch_Run_R, GroundBallCatch_Run_L, HandCatch,           SlidingCatch,
      DivingCatch,           FlyBallCatchRun_L,     FlyBallCatchRun_R,     FlyBallCatchRun_Back};
  return std::ranges::count(InStride, type) > 0;
}

void SetCatchAni() {
  FielderData& play = ThePlay();
  if (play.m_normalCatch.Exists()) SetNormalCatchAni();
  if (play.m_dynamicCatch.Exists()) {
    // The type must be set before the timing, which reads the lead-in of that very clip.
    play.m_dynamicCatch.type = RunningKind(play.m_dynamicCatch);
    SetOffInTime(play.m_dynamicCatch);
  }
  if (play.m_slidingCatch.Exists()) SetOffForLunge(play.m_slidingCatch, FielderCatchingType::JumpCatch);
  if (play.m_divingCatch.Exists()) SetOffForLunge(play.m_divingCatch, FielderCatchingType::DivingCatch);
}

void SetNormalCatchAni() {
  stCatchAniInfo& plan = ThePlay().m_normalCatch;
  // Has to be read before the type is overwritten. A plan fresh from the scan has no type yet and
  // counts as standing. One already in stride gets neither the fly ball's head start nor the
  // timing of SetOffInTime.
  const bool inStride = IsRunningCatchAni(plan.type);
  plan.type = StandingKind(plan);
  if (inStride) {
    if (plan.type != FielderCatchingType::HandCatch) plan.type = RunningKind(plan);
    return SetCatchAniPos(plan, Fielders()[plan.def].pos, Fielders()[plan.def].waitFrame);
  }
  if (plan.cbFrame <= TheFlight().m_boundFrame) Fielders()[plan.def].waitFrame -= FlyBallHeadStart;
  SetOffInTime(plan);
}

void SetCatchAniPos(stCatchAniInfo& plan, Vec3 start, int waitFrame) {
  FieldPlayer& fielder = Fielders()[plan.def];
  plan.caPos = ClearOfTheWall(StandPoint(plan));
  if (plan.type == FielderCatchingType::SlidingCatch) fielder.ani->SetParameter("CatchDis", 1);
  if (plan.type == FielderCatchingType::DivingCatch) fielder.ani->SetParameter("CatchDis", plan.dis + 0.5f);

  // For a standing catch he must be there before its clip begins.
  const bool inStride = IsRunningCatchAni(plan.type);
  int steps =
      plan.cbFrame - TheFlight().m_frame - waitFrame - (inStride ? 0 : fielder.ani->GetAniBeforeFrame(plan.type));
  const int late = Trunc(Common::DistanceXZ(fielder.pos, plan.caPos) / fielder.speed) - steps;
  // Say 30 steps are left and the way takes 40 at his own speed: he gives up 10 frames of waiting,
  // if he has them, and gets his 40 steps. A wait cannot be driven below zero here.
  const int sooner = Clamp(late, 0, std::max(fielder.waitFrame, 0));
  fielder.waitFrame -= sooner;
  steps += sooner;

  // With no steps left there is nothing to divide by, so he goes at his own speed.
  const float needed = steps > 0 ? Common::DistanceXZ(start, plan.caPos) / float(steps) : fielder.speed;
  // In stride he has to meet the ball on time, so he may run slower than his own speed or faster
  // than the burst. For a standing catch he may come early, but the burst is his limit.
  plan.runningSpeed = inStride ? needed : Clamp(needed, fielder.speed, FastestBurst * fielder.speed);
}

void SetCatchAniEtc(FieldPlayer& receiver) {
  using enum FielderCatchingType;
  constexpr float TooHotForTheHand = 8;
  const bool hot = TheFlight().VelocityAt(TheFlight().m_frame) > TooHotForTheHand;
  receiver.cInfo.type = receiver.cInfo.cbPos.y >= AnkleHigh ? NormalCatch : hot ? GroundBallCatch_F : HandCatch;
}

Vec3 GetAniEndPos(const FieldPlayer& fielder) {
  // The number is the kind that CatchAniProc passed along when it started the error clip.
  const auto error = FielderCatchingType(Trunc(fielder.ani->CurrentAni(FielderAniType::CatchError)));
  return Common::GetMoveAngleFrame(fielder.pos, fielder.angle, ErrorClipLength(error));
}

}  // namespace Fielding
