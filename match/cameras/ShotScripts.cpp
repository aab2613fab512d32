#include "match/cameras/ShotScripts.h"

#include "core/ui/UIManager.h"
#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layers.h"
#include "match/Match.h"
#include "match/actors/Referee.h"
#include "match/cameras/Foreground.h"
#include "match/cameras/MainCamera.h"
#include "match/character/CharacterManager.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/running/Runner.h"

namespace {

// A real-time match goes on behind its popups.
auto WhilePopupsHold() {
  return While([] { return !IsRealTime() && UIManager::Instance()->GetPopupCount() != 0; });
}

float ShareOf(float elapsed, float seconds) { return seconds > 0 ? Clamp01(elapsed / seconds) : 1; }

}  // namespace

SCREEN(CameraFov, Screen, SETTINGS(ballCircleStart, duration, targetFov, InitFov))

Sequence CameraFov::FovSequence() {
  const Ref<Shot> shot = object->Get<Shot>();
  if (InitFov <= 0) InitFov = shot->fieldOfView;
  shot->fieldOfView = InitFov;

  const BallData& flight = TheFlight();
  do co_await NextFixedStep();
  while (float(flight.m_frame) <= ballCircleStart * float(flight.m_boundFrame));

  for (float elapsed = 0; elapsed < duration;) {
    co_await NextFrame();
    elapsed += Clock::Current().delta;
    shot->fieldOfView = Mix(InitFov, targetFov, ShareOf(elapsed, duration));
  }
}

SCREEN(CameraMove, Screen, SETTINGS(targetPosType, duration, offset, initPos))

void CameraMove::OnShow() {
  object->position = initPos;
  object->LookAt({});
  Restart(running, MoveSequence());
}

Sequence CameraMove::MoveSequence() {
  const Ref<SceneObject> target = InGameVirtualCamera::GetTarget(targetPosType);
  for (float elapsed = 0; target && elapsed < duration;) {
    co_await NextFrame();
    elapsed += Clock::Current().delta;
    object->position = Mix(initPos, target->WorldPosition() + offset, ShareOf(elapsed, duration));
  }
}

SCREEN(CameraZoomEffect, Screen,
  SETTINGS(restoreTweenTime, restoreCameraSet)
  ReadKeys(layout);)

void CameraZoomEffect::ReadKeys(Layout& layout) {
  for (const XmlNode* key : layout.Data("zoom")) {
    ZoomDatas.push_back(
        {key->Get("delay", 0.0f), key->Get("tweenTime", 0.0f), key->Get<float>("fov"), key->Get("duration", 0.0f)});
  }
  for (const XmlNode* key : layout.Data("time"))
    TimeDatas.push_back({key->Get("delay", 0.0f), key->Get<float>("TimeScale"), key->Get("duration", 0.0f)});
}

void CameraZoomEffect::OnShow() {
  Start(Co_Zoom());
  Start(Co_Time());
  Start(Co_Return());
}

void CameraZoomEffect::OnHide() {
  StopAll();
  if (!TimeDatas.empty()) Clock::Current().timeScale = 1;
}

Sequence CameraZoomEffect::Co_Zoom() {
  const float initial = object->Get<Shot>()->fieldOfView;
  for (const ZoomData& key : ZoomDatas) {
    co_await RealSeconds(key.delay);
    co_await Co_Tween(key.fov, key.tweenTime);
    co_await RealSeconds(key.duration);
  }
  co_await Co_Tween(initial, restoreTweenTime);
}

Sequence CameraZoomEffect::Co_Tween(float fov, float seconds) {
  const Ref<Shot> shot = object->Get<Shot>();
  const float from = shot->fieldOfView;
  for (float elapsed = 0; elapsed <= seconds;) {
    co_await WhilePopupsHold();
    elapsed += Clock::Current().delta;
    shot->fieldOfView = Mix(from, fov, ShareOf(elapsed, seconds));
    co_await NextFrame();
  }
}

Sequence CameraZoomEffect::Co_Time() {
  if (TimeDatas.empty()) co_return;  // A popup may be holding the match still.
  float& timeScale = Clock::Current().timeScale = 1;
  for (const TimeData& key : TimeDatas) {
    co_await RealSeconds(key.delay);
    co_await WhilePopupsHold();
    timeScale = key.TimeScale;
    co_await RealSeconds(key.duration);
  }
  co_await WhilePopupsHold();
  timeScale = 1;
}

Sequence CameraZoomEffect::Co_Return() {
  co_await RealSeconds(restoreCameraSet);
  co_await WhilePopupsHold();
  Cameras().CameraSetBefore();
}

SCREEN(ClearView, Screen, )

namespace {

// Before the hero, or cut off by the lower edge. Both as the camera sees them.
bool IsInTheWay(Vec3 person, Vec3 hero) {
  constexpr float Girth = 1.2f, Whole = 0.6f;
  return person.z < hero.z * Whole || std::fabs(person.x - hero.x * person.z / hero.z) < Girth;
}

}  // namespace

void ClearView::OnCameras() {
  constexpr float Girth = 1;  // Metres.
  const Camera& camera = *Cameras().mainCamera;
  const Vec2 size = camera.PixelSize();
  const float slopeOfEdge = Tan(camera.fieldOfView / 2 * DegreesToRadians) * size.x / size.y;
  const auto hero = object->Get<Shot>()->lookAt->GetAbove<CharacterManager>();
  if (!hero) return;  // It may show a place.
  const Vec3 his = camera.View().Point(hero->object->position);
  const bool wasNew = std::exchange(isNew, false);
  std::vector<Ref<SceneObject>> people = Foreground::Everybody();
  if (InGame().m_referee) people.push_back(InGame().m_referee->object);
  for (const Ref<SceneObject>& person : people) {
    const Vec3 seen = camera.View().Point(person->position);
    if (person == hero->object || seen.z > his.z - Girth) continue;
    const bool isInside = std::fabs(seen.x) - Girth < slopeOfEdge * seen.z;
    if (!isInside || (wasNew && IsInTheWay(seen, his))) LeaveOut(person);
  }
  // They all leave by the same way, and would pass him.
  if (!wasNew) return;
  for (const STRunner& runner : Runners().All()) {
    if (runner.model != hero->object) LeaveOut(runner.model);
  }
}

void ClearView::LeaveOut(const Ref<SceneObject>& person) {
  const int unseen = Layers::Named("Nothing");
  if (person->layer == unseen) return;
  std::erase_if(leftOut, [&](const Absentee& absentee) { return absentee.person == person; });
  leftOut.push_back({person, person->layer});
  person->SetLayerBelow(unseen);
}

// Who has taken another role meanwhile has been shown by that. If he was then left out again, that role counts.
void ClearView::OnHide() {
  const int unseen = Layers::Named("Nothing");
  for (const Absentee& absentee : std::exchange(leftOut, {})) {
    if (absentee.person && absentee.person->layer == unseen) absentee.person->SetLayerBelow(absentee.layer);
  }
}
