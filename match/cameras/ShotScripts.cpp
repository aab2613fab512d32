#include "match/cameras/ShotScripts.h"

#include "core/ui/UIManager.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/field/Ball.h"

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

  const BallData& flight = BallInPlay().m_data;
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
