#include "match/cameras/FieldViewCameraControl.h"

#include <algorithm>

#include "core/TimeScaleManager.h"
#include "core/common/Maths.h"
#include "core/common/Motion.h"
#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "match/Match.h"
#include "match/field/Ball.h"

namespace {

constexpr float ChaseDistance = 55;
constexpr float ChaseSideways = 0.6f;  // At 1 it would stay straight behind its target.
constexpr float FarthestBack = -24;
constexpr float BehindThePlate = -5;

// Shares of a gap that close in one step.
constexpr float Briskly = 0.1f, Gently = 0.05f;

Vec3 InThePark(Vec3 place) { return {place.x, place.y, std::max(place.z, FarthestBack)}; }

// Less toward the foul lines' side of the field.
float SidewaysAt(Vec3 target) {
  constexpr float FoulLine = 45;
  const float angle = Common::Angle(target.x, target.z);
  const float offTheSide = std::min(angle, 180 - angle) / FoulLine;
  return offTheSide < 1 ? ChaseSideways * offTheSide * offTheSide : ChaseSideways;
}

}  // namespace

KNOWN_TO_LAYOUTS(FieldViewCameraControl)

void FieldViewCameraControl::OnCreate() { camera = object->GetOrAdd<Camera>(); }

void FieldViewCameraControl::SetCamera(Vec3 pos, Vec3 rot, float fov) {
  SetCameraPosition(pos);
  SetCameraRotation(rot);
  camera->fieldOfView = fov;
}

void FieldViewCameraControl::SetCameraPosition(Vec3 pos) { object->position = m_cameraPos = pos; }

void FieldViewCameraControl::SetCameraRotation(Vec3 rot) {
  m_cameraRotation = {rot.x, DeltaAngle(0, rot.y), rot.z};
  object->rotation = Quat::Euler(m_cameraRotation);
}

void FieldViewCameraControl::RotateTarget(Vec3 target, float lerp) {
  const Vec3 way = target - m_cameraPos;
  const float rise = Common::Angle(Vec2{way.x, way.z}.Length(), way.y);
  const float yaw = m_cameraRotation.y + DeltaAngle(m_cameraRotation.y, 90 - Common::Angle(way.x, way.z));
  SetCameraRotation(Lerp(m_cameraRotation, {-rise, yaw, 0}, lerp));
}

void FieldViewCameraControl::MoveTargetPos(Vec3 target, float lerp) {
  SetCameraPosition(Lerp(m_cameraPos, target, lerp));
}

void FieldViewCameraControl::MoveTargetPos2(Vec3 target, float metres) {
  const float distance = Distance(m_cameraPos, target);
  MoveTargetPos(target, metres < 0 || distance <= metres ? 1 : metres / distance);
}

void FieldViewCameraControl::SetTarget(const Ref<SceneObject>& target, Vec3 addVector, float fov) {
  m_targetTransform = target;
  m_lookAtVector = addVector;
  m_targetFov = fov == DefaultLens ? float(DEFAULT_FOV) : fov;
}

void FieldViewCameraControl::SetTarget(Vec3 target, float fov) {
  SetTarget(nullptr, {}, fov);
  SetCamera(m_cameraPos, m_cameraRotation, m_targetFov);
  RotateTarget(target, 1);
}

void FieldViewCameraControl::DefaultSetting(const Ref<SceneObject>& target, bool bZoomAni, int defaultFOV) {
  constexpr float Lowest = 10, Highest = 35, Nearest = 5;
  const BallData& flight = TheFlight();
  const float apex = Common::GetArcMaxHeight(flight.m_startHitV, flight.m_startHitAngleY, Ball::GRAVITY);
  m_cameraH = Mix(Lowest, Highest, Common::Sin(std::min(apex, Highest)));
  camera->nearest = Nearest;
  DEFAULT_FOV = defaultFOV;
  SetTarget(target, {}, DefaultLens);
  SetCameraPosition(bZoomAni
                        ? Vec3{0, m_cameraH, FarthestBack}
                        : InThePark(Beside(target->WorldPosition(), ChaseSideways, -ChaseDistance, ChaseDistance)));
}

void FieldViewCameraControl::HitBallCameraSetting(const Ref<SceneObject>& target, bool bZoomAni) {
  DefaultSetting(target, bZoomAni, DEFAULT_FOV);
  const float heading = TheFlight().m_startAngleX;
  const bool isForward = heading >= 0 && heading <= 180;
  if (isForward) RotateTarget(target->WorldPosition() + m_lookAtVector, 1);
  CameraSetting(isForward ? VIEW_TYPE::DEFENSE : VIEW_TYPE::DEFENSE_BACK);
}

void FieldViewCameraControl::CameraSetting(VIEW_TYPE viewType) {
  if (viewType == VIEW_TYPE::EFFECT_ROTATETARGET) {
    const Vec3 away = m_cameraPos - m_targetTransform->WorldPosition();
    m_firstValue = Common::Angle(away.x, away.z);
  }
  m_before_viewType = std::exchange(m_viewType, viewType);
  m_cameraActionTime = 0;
}

void FieldViewCameraControl::OnFixedStep() {
  using enum VIEW_TYPE;
  constexpr float ZoomedDistance = ChaseDistance * 0.3f;
  if (!m_targetTransform) return;
  const Vec3 target = m_targetTransform->WorldPosition();
  const VIEW_TYPE view = m_viewType;
  if (view < BASE_FIXED_TARGET) camera->fieldOfView = Mix(camera->fieldOfView, m_targetFov, Gently);

  switch (view) {
    case DEFENSE: Chase(target); break;
    case DEFENSE_BACK: Trail(target, Beside(target, ChaseSideways, ChaseDistance, ChaseDistance)); break;
    case DEFENSE2: {
      const Vec3 away = Vec3{m_cameraPos.x - target.x, 0, m_cameraPos.z - target.z}.Normalized();
      Trail(target, InThePark(Vec3{target.x, m_cameraH, target.z} + away * ChaseDistance));
      break;
    }
    case EFFECT_ROTATETARGET: Orbit(target); break;
    case EFFECT_ZOOMTARGET:
      MoveTargetPos(InThePark(Beside(target, ChaseSideways, -ChaseDistance, ZoomedDistance) * Vec3{1, 0.5f, 1}),
                    Gently);
      RotateTarget(target, Gently);
      break;
    case EFFECT_FIXED2: BackAway(target); [[fallthrough]];
    case EFFECT_FIXED:
    case BASE_FIXED_TARGET: RotateTarget(target, Briskly); break;
    default: break;
  }
  m_before_viewType = m_viewType;
  m_cameraActionTime += TimeScaleManager::GetGameSpeed() * StepSeconds;
}

// At the camera's height, that far from the target toward a point on the line z = towardZ.
Vec3 FieldViewCameraControl::Beside(Vec3 target, float sideways, float towardZ, float distance) const {
  const Vec3 way = Vec3{(sideways - 1) * target.x, 0, towardZ - target.z}.Normalized();
  return Vec3{target.x, m_cameraH, target.z} + way * distance;
}

void FieldViewCameraControl::Chase(Vec3 target) {
  MoveTargetPos(InThePark(Beside(target, SidewaysAt(target), -ChaseDistance, ChaseDistance)), Briskly);
  RotateTarget(target, Briskly);
  if (target.z < BehindThePlate) CameraSetting(VIEW_TYPE::DEFENSE_BACK);
}

// A view that has just been asked for begins with a cut.
void FieldViewCameraControl::Trail(Vec3 target, Vec3 wanted) {
  const bool cuts = m_before_viewType != m_viewType;
  MoveTargetPos(wanted, cuts ? 1 : Briskly);
  RotateTarget(target, cuts ? 1 : Gently);
}

void FieldViewCameraControl::Orbit(Vec3 target) {
  constexpr float DegreesASecond = 80, HalfTurn = 180, OrbitSeconds = 2.3f;
  const float angle = std::min(m_cameraActionTime * DegreesASecond, HalfTurn) + m_firstValue;
  SetCameraPosition(
      {target.x + Common::Cos(angle) * ChaseDistance, m_cameraH, target.z + Common::Sin(angle) * ChaseDistance});
  RotateTarget(target, 1);
  if (m_cameraActionTime < OrbitSeconds) return;
  CameraSetting(VIEW_TYPE::DEFENSE2);
  TimeScaleManager::EndTimeScaleType(TimeScaleManager::SCALETYPE::DEFENCECAMERA, Self(this));
}

void FieldViewCameraControl::BackAway(Vec3 target) {
  constexpr float TooNear = 35, Stride = 10;
  const Vec2 away{m_cameraPos.x - target.x, m_cameraPos.z - target.z};
  if (away.Length() >= TooNear) return;
  MoveTargetPos(m_cameraPos + Vec3{away.x < 0 ? -Stride : Stride, 0, away.y < 0 ? -Stride : Stride}, Briskly);
}
