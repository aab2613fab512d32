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

bool IsHeld() { return !TheFlight().m_bBallCreate && ThePlay().m_ballWho != DefencePosition::NONE; }

bool IsThrown() {
  const BallData& flight = TheFlight();
  return flight.m_bBallCreate && !flight.m_hitFlag && ThePlay().m_state == FielderState::Throwing;
}

bool IsThrowNear() {
  constexpr int Near = 48;  // Steps.
  return IsThrown() && ThePlay().m_ballTaker != DefencePosition::NONE && StepsToTheCatch() < Near;
}

DefencePosition Man() {
  const FielderData& play = ThePlay();
  if (IsHeld()) return play.m_ballWho;
  return play.m_state == FielderState::Catching ? Fielders().CheckCatchInfo().def : play.m_ballTaker;
}

int StepsToTheCatch() {
  const FielderData& play = ThePlay();
  const DefencePosition taker = play.m_ballTaker;
  int frame = BallData::Never;
  if (play.m_state == FielderState::Catching)
    frame = Fielders().CheckCatchInfo().cbFrame;
  else if (taker != DefencePosition::NONE)
    frame = Fielders()[taker].cInfo.cbFrame;
  return frame - TheFlight().m_frame;
}

Vec3 Place() {
  constexpr Vec3 ChestHigh{0, 1.2f, 0};
  return IsHeld() ? Fielders()[ThePlay().m_ballWho].model->position + ChestHigh
                  : BallInPlay().m_follow->WorldPosition();
}

Vec3 PlaceSoon() {
  constexpr int Ahead = 10;     // Steps.
  constexpr float Pace = 0.6f;  // Of a throw, in metres a step.
  const BallData& flight = TheFlight();
  if (!IsHeld()) {
    const int steps = std::clamp(StepsToTheCatch(), 0, Ahead);
    return Place() + flight.PositionAt(flight.m_frame + steps) - flight.PositionAt(flight.m_frame);
  }
  const FieldPlayer& holder = Fielders()[ThePlay().m_ballWho];
  const stThrowAniInfo& plan = holder.tInfo;
  if (holder.job != FielderJob::Thrower || plan.throwState != ThrowState::WindingUp) return Place();
  const int stepsInHand = holder.ani->GetAniBeforeFrame(plan.type) - holder.ani->m_data.m_aniFrame;
  return Place() + (plan.throwTargetPos - holder.pos).Normalized() * Pace * float(std::max(Ahead - stepsInHand, 0));
}

Vec3 EndOfFly() {
  const BallData& flight = TheFlight();
  return flight.PositionAt(StepsInTheAir(flight));
}

Vec3 Landing() { return OnGround(EndOfFly()); }

int StepsToLanding() {
  const BallData& flight = TheFlight();
  return StepsInTheAir(flight) - flight.m_frame;
}

}  // namespace TheBall
