// How the ball in play is seen. Nothing that decides a play reads any of this.
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/world/Trail.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/character/BetweenSteps.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"

namespace {

constexpr float TrueRadius = 0.037f;
constexpr float AboveTheGrass = 0.06f;
constexpr float SlowBall = 0.15f;  // Metres a frame.
constexpr float HighestPickUp = 0.4f;

// Metres from the middle of the picture to its edge, where that point is.
float HalfHeightAt(Vec3 point) {
  const Camera& camera = *Cameras().mainCamera;
  return Distance(point, camera.object->WorldPosition()) * Tan(camera.fieldOfView / 2 * DegreesToRadians);
}

// At its true size a far ball would be less than a pixel. It always shows this large, through any lens.
float Enlargement(Vec3 point, bool isHeld) {
  constexpr float LeastShare = 0.018f;  // Of the picture's height.
  constexpr float Least = 1.3f, MostInAGlove = 2.2f;
  const float needed = LeastShare * HalfHeightAt(point) / TrueRadius;
  return std::max(isHeld ? std::min(needed, MostInAGlove) : needed, Least);
}

Vec3 OnTheGrass(Vec3 point) {
  return {point.x, std::max(BallPark::GetBottomHeight(point), 0.0f) + AboveTheGrass, point.z};
}

// The rim faces the camera and is wider than the ball. How much nearer to the camera, in sizes of the ball, it has to
// stand for the ground not to cut it off. `rise` is that of the way to the camera.
float RimLead(float rise, float heightOfBall) {
  constexpr float RimRadius = 0.095f, LeastRise = 0.2f;
  const float sunk = RimRadius * std::sqrt(1 - rise * rise) - heightOfBall;
  return std::max(sunk, 0.0f) / std::max(rise, LeastRise);
}

}  // namespace

// It is placed after the figures have been posed, and sized after the camera has moved.
Ball::Ball() { frameOrder = 100; }

void Ball::SetCriticalTrail(bool on) { criticalTrail->object->SetActive(on); }
void Ball::SetLaserTrail(bool on) { laserTrail->object->SetActive(on); }
void Ball::SetShadow(bool on) { m_shadowPrefab->SetActive(on); }

void Ball::SetBallTrail(bool on) {
  m_ballTrail->Clear();
  m_ballTrail->object->SetActive(on);
  SetCriticalTrail(false);
  SetLaserTrail(false);
}

void Ball::SetParent(const Ref<SceneObject>& parent) {
  if (parent == holder) return;
  if (!holder && m_follow->position.y < HighestPickUp) InGame().inGameGoPool->ShowPickUp(m_follow->position);
  holder = parent;
  takenFrom = m_follow->position;
  takenAgo = 0;
  landingMark->Hide();
}

void Ball::HomeIn(const Ref<SceneObject>& glove, int catchFrame) {
  if (waitingGlove && waitedFrame <= catchFrame) return;
  waitingGlove = glove;
  waitedFrame = catchFrame;
}

void Ball::ShowFlight(bool trail) {
  holder = waitingGlove = {};
  firstShownFrame = m_data.m_frame;
  m_boundPrefab->position = OnTheGrass(m_data.PositionAt(m_data.m_boundFrame));
  PlaceAt(GetCurrPos3());
  m_ballTrail->object->SetActive(trail);
  m_ballObj->Reshow();
  SetShadow(true);
}

void Ball::OnAnimate() {
  if (holder || !m_data.m_bBallCreate) return;
  PlaceAt(PointOfFlight());
}

// The figures are now drawn beside where their steps have put them.
void Ball::OnLateFrame() {
  if (!holder) return;
  m_ballObj->SetActive(holder->IsShown());
  PlaceAt(PointInHand());
}

void Ball::OnCameras() {
  constexpr float TrailWidth = 0.1f, FieryWidth = 0.16f;
  if (!holder && m_data.m_bBallCreate) ShowLandingMark();
  if (!m_ballObj->IsActive()) return;
  if (holder && !Cameras().mainCamera->layers.Has(holder->layer)) {  // A shot may leave him out.
    m_ballObj->scale = {};
    return;
  }
  const float enlarged = Enlargement(m_follow->position, bool(holder));
  m_ballObj->scale = m_shadowPrefab->scale = Vec3::One * enlarged;
  // However large, it rolls on the ground and not in it.
  const float height = m_follow->position.y - (m_shadowPrefab->position.y - AboveTheGrass);
  m_ballObj->position.y = std::max(TrueRadius * enlarged - height, 0.0f);
  rim->SetActive(!holder);
  const SceneObject& camera = *Cameras().mainCamera->object;
  const Vec3 toCamera = (camera.WorldPosition() - m_follow->position).Normalized();
  rim->position = toCamera * RimLead(toCamera.y, (height + m_ballObj->position.y) / enlarged);
  rim->rotation = camera.WorldRotation();
  m_ballTrail->width = TrailWidth * enlarged;
  criticalTrail->width = laserTrail->width = FieryWidth * enlarged;
}

void Ball::PlaceAt(Vec3 point) {
  m_follow->position = point;
  m_shadowPrefab->position = OnTheGrass(point);
}

// A throw goes all the way to where its taker is drawn.
Vec3 Ball::ThrownAside(float frame) const {
  const DefencePosition taker = ThePlay().m_ballTaker;
  if (m_data.m_hitFlag || taker == DefencePosition::NONE) return {};
  const FieldPlayer& fielder = Fielders()[taker];
  return fielder.model->Get<BetweenSteps>()->aside * InverseLerp(0, float(fielder.cInfo.cbFrame - 1), frame);
}

// Between the last two frames that have been played.
Vec3 Ball::PointOfFlight() const {
  // A flight's first two frames are the same. So that it does not hang there, it sets off at once, a little slower.
  constexpr float CaughtUp = 6;
  float frame = float(m_data.m_frame - 2) + Clock::Current().StepFraction();
  if (firstShownFrame == 0 && frame < CaughtUp) frame = Lerp(1.0f, CaughtUp, InverseLerp(-1, CaughtUp, frame));
  const int whole = FloorToInt(frame);
  const Vec3 point =
      Mix(m_data.PositionAt(whole), m_data.PositionAt(whole + 1), frame - float(whole)) + ThrownAside(frame);
  if (!waitingGlove || whole > waitedFrame) return point;

  // One that rolls to him stays on the ground until he has nearly picked it up. If he is drawn aside, a batted ball
  // veers to him as soon as he reaches for it.
  constexpr float FramesOfBending = 10, FramesOfPickingUp = 3, FramesOfVeering = 14;
  const float arrives = float(waitedFrame - 1);
  const Vec3 end = m_data.PositionAt(waitedFrame - 1);
  const bool isSlow = Distance(end, m_data.PositionAt(waitedFrame - 2)) < SlowBall;
  const float share = InverseLerp(arrives - (isSlow ? FramesOfPickingUp : FramesOfBending), arrives, frame);
  const Vec3 bend = (waitingGlove->WorldPosition() - end) * share * share;
  const float veered = m_data.m_hitFlag ? InverseLerp(arrives - FramesOfVeering, arrives, frame) : 0;
  return point + bend + waitingGlove->GetAbove<BetweenSteps>()->aside * veered;
}

// A glove is never just where the flight ends: the ball slips into it.
Vec3 Ball::PointInHand() {
  constexpr float SlipSeconds = 0.08f;
  takenAgo += Clock::Current().delta;
  return Lerp(takenFrom, holder->WorldPosition(), takenAgo / SlipSeconds);
}

// For a fly that comes down in the park. The ring closes as it does.
void Ball::ShowLandingMark() {
  constexpr int ShortestFly = 60;
  constexpr float FramesToClose = 150, Widest = 2.2f;
  constexpr float UsualHalfHeight = 12, Smallest = 0.5f, Largest = 1.4f;  // A near one would hide the fielder's feet.
  const bool isFly = m_data.m_hitFlag && m_data.m_boundFrame >= ShortestFly;
  const bool landsInside = m_data.m_boundFrame < std::min(m_data.m_fenceHitFrame, m_data.m_fenceOverFrame);
  const int framesLeft = m_data.m_boundFrame - m_data.m_frame;
  landingMark->SetActive(isFly && landsInside && framesLeft > 0);
  const float size = Clamp(HalfHeightAt(m_boundPrefab->position) / UsualHalfHeight, Smallest, Largest);
  landingMark->scale = Vec3::One * (size * Lerp(1.0f, Widest, float(framesLeft) / FramesToClose));
}
