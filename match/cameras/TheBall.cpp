#include "match/cameras/TheBall.h"

#include <algorithm>

#include "match/Match.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"

namespace TheBall {
namespace {

int StepsInTheAir(const BallData& flight) {
  return std::min({flight.m_boundFrame, flight.m_fenceHitFrame, flight.m_fenceOverFrame});
}

}  // namespace

bool IsHeld() { return !BallInPlay().m_data.m_bBallCreate && Fielders().m_data.m_ballWho != DefencePosition::NONE; }

bool IsThrown() {
  const BallData& flight = BallInPlay().m_data;
  return flight.m_bBallCreate && !flight.m_hitFlag && Fielders().m_data.m_state == FielderState::Throwing;
}

bool IsThrowNear() {
  constexpr int Near = 48;  // Steps.
  return IsThrown() && Fielders().m_data.m_ballTaker != DefencePosition::NONE && StepsToTheCatch() < Near;
}

DefencePosition Man() {
  const FielderData& play = Fielders().m_data;
  if (IsHeld()) return play.m_ballWho;
  return play.m_state == FielderState::Catching ? Fielders().CheckCatchInfo().def : play.m_ballTaker;
}

int StepsToTheCatch() {
  const FielderData& play = Fielders().m_data;
  const DefencePosition taker = play.m_ballTaker;
  int frame = BallData::Never;
  if (play.m_state == FielderState::Catching)
    frame = Fielders().CheckCatchInfo().cbFrame;
  else if (taker != DefencePosition::NONE)
    frame = Fielders()[taker].cInfo.cbFrame;
  return frame - BallInPlay().m_data.m_frame;
}

Vec3 Place() {
  constexpr Vec3 ChestHigh{0, 1.2f, 0};
  return IsHeld() ? Fielders()[Fielders().m_data.m_ballWho].model->position + ChestHigh
                  : BallInPlay().m_follow->WorldPosition();
}

Vec3 PlaceSoon() {
  constexpr int Ahead = 10;     // Steps.
  constexpr float Pace = 0.6f;  // Of a throw, in metres a step.
  const BallData& flight = BallInPlay().m_data;
  if (!IsHeld()) {
    const int steps = std::clamp(StepsToTheCatch(), 0, Ahead);
    return Place() + flight.PositionAt(flight.m_frame + steps) - flight.PositionAt(flight.m_frame);
  }
  const FieldPlayer& holder = Fielders()[Fielders().m_data.m_ballWho];
  const stThrowAniInfo& plan = holder.tInfo;
  if (holder.job != FielderJob::Thrower || plan.throwState != ThrowState::WindingUp) return Place();
  const int stepsInHand = holder.ani->GetAniBeforeFrame(plan.type) - holder.ani->m_data.m_aniFrame;
  return Place() + (plan.throwTargetPos - holder.pos).Normalized() * Pace * float(std::max(Ahead - stepsInHand, 0));
}

Vec3 EndOfFly() {
  const BallData& flight = BallInPlay().m_data;
  return flight.PositionAt(StepsInTheAir(flight));
}

Vec3 Landing() { return OnGround(EndOfFly()); }

int StepsToLanding() {
  const BallData& flight = BallInPlay().m_data;
  return StepsInTheAir(flight) - flight.m_frame;
}

}  // namespace TheBall
