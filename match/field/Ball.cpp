#include "match/field/Ball.h"

#include <cmath>

#include "app/common/Flight.h"
#include "engine/world/Trail.h"
#include "match/Match.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/field/BallPark.h"
#include "match/fielding/Catching.h"
#include "match/play/DefenceManager.h"

namespace {

// The count goes on so long after the flight's end: the fielders time their way to a ball that lies still by it.
constexpr int FramesAfterFlight = 300;
constexpr int FramesBetweenPuffs = 10;

BallFlight::Conditions ConditionsOf(BallLaunch::Kind kind) {
  const bool isCritical = kind == BallLaunch::Kind::Batted && TheSwing().hitSpot == HitSpot::Critical;
  return {.fence = BallPark::FencePoints(),
          .frameSeconds = Common::FlightFrameTime(),
          .firstBounce =
              Tuning(isCritical ? GMType::VelocityChange_NearBound_CriticalHit : GMType::VelocityChange_Bound_First),
          .laterBounce = Tuning(GMType::VelocityChange_Bound_After),
          .fenceBounce = Tuning(GMType::VelocityChange_Fence_Front),
          .nearBounce = Tuning(GMType::VelocityChange_NearBound),
          .nearDistance = Defence().m_bBunt ? 0 : Tuning(GMType::VelocityChange_NearBound_Distance),
          .stopSpeed = Tuning(GMType::Velocity_StopBall)};
}

// Not in the modes that have no fielders, and not before the view has changed.
bool IsBeingFielded() { return InGame().m_state == InGameController::State::DefenseView; }

}  // namespace

SCREEN(Ball, Screen,
  WIDGETS(m_ballObj, m_follow, m_shadowPrefab, m_boundPrefab, landingMark, rim, m_ballTrail, criticalTrail, laserTrail))

void Ball::SetBall(const BallLaunch& launch) {
  BallFlight::Compute(m_data, launch, ConditionsOf(launch.kind));
  m_baseCollision = !m_data.m_hitFlag;
  m_preBoundEffectFrame = -FramesBetweenPuffs;
}

void Ball::SetAtRest(Vec3 point) {
  m_data = {};
  m_data.m_position.fill(point);
}

void Ball::CreateBall(int viewStFrame, bool trail) {
  m_data.m_frame = viewStFrame;
  m_data.m_bBallCreate = playing = true;
  launchStep = Clock::Current().fixedStep;
  ShowFlight(trail);
  if (m_data.m_boundFrame < viewStFrame)
    InGame().inGameGoPool->ShowBounce(m_data.nearBound, m_data.PositionAt(m_data.m_boundFrame));
  Process();
}

void Ball::Step() {
  if (playing && Clock::Current().fixedStep != launchStep) Process();
}

void Ball::HideBall() {
  m_data.m_bBallCreate = false;
  m_data.m_frameTotal = m_data.m_frame;
  holder = {};
  m_ballObj->Hide();
  landingMark->Hide();
  SetShadow(false);
  SetBallTrail(false);
}

bool Ball::CheckOutfieldBall() const {
  return m_data.m_startAngleY >= 35 && m_data.m_startAngleY <= 55 && m_data.m_startHitV >= 24;
}

void Ball::Process() {
  if (m_data.m_bBallCreate && m_data.m_frame <= m_data.m_frameTotal) {
    if (m_data.m_hitFlag && !(IsBeingFielded() && Fielders().IsFlyOut())) {
      constexpr float BagHeight = 0.05f;
      const float ground = BallPark::GetBottomHeight(GetCurrPos3());
      CheckBoundEffect(ground);
      if (!m_baseCollision && GetCurrPos3().y <= ground + BagHeight) CheckBaseCollision();
    }
    if (m_data.m_frame == m_data.m_fenceHitFrame && m_data.m_frame != BallData::Never)
      InGame().inGameGoPool->ShowFenceHit(GetCurrPos3());
  }
  playing = ++m_data.m_frame < m_data.m_frameTotal + FramesAfterFlight;
  if (!playing) SetBallTrail(false);
}

void Ball::CheckBoundEffect(float ground) {
  constexpr float SlowestWithPuff = 10;
  const int frame = m_data.m_frame;
  const bool comesDown = m_data.PositionAt(frame - 1).y > ground && GetCurrPos3().y == ground;
  if (!comesDown || m_data.VelocityAt(frame - 1) <= SlowestWithPuff) return;
  if (frame <= m_preBoundEffectFrame + FramesBetweenPuffs) return;
  m_preBoundEffectFrame = frame;
  InGame().inGameGoPool->ShowBounce(m_data.nearBound && frame == m_data.m_boundFrame, GetCurrPos3());
}

// A bag throws the ball up and aside, and takes most of its speed.
void Ball::CheckBaseCollision() {
  const int side = BallPark::CollisionBase(GetCurrPos3());
  if (side < 0) return;
  const int lift = Game().GetRandomValue(5, 10);
  const int turn = side == 1 ? Game().GetRandomValue(10, 30) : Game().GetRandomValue(-30, -10);
  const int percentKept = Game().GetRandomValue(30, 50);
  SetBall({.kind = BallLaunch::Kind::Glancing,
           .angleX = m_data.m_startAngleX + float(turn),
           .angleY = std::fabs(m_data.m_startHitAngleY) + float(lift),
           .v = m_data.VelocityAt(m_data.m_frame) * float(percentKept) * 0.01f,
           .startPosition = GetCurrPos3()});
  CreateBall(0, false);
  if (IsBeingFielded()) Fielding::CatcherReset();
}
