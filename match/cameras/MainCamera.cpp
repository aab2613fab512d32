#include "match/cameras/MainCamera.h"

#include "core/CameraManager.h"
#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"

SCREEN(MainCamera, Director, )

void MainCamera::OnCreate() {
  Director::OnCreate();
  CameraManager::Instance()->mainCamera = mainCamera = object->Get<Camera>();
  if (live) CurrentVirtualCamId = VirCamType(live->id);
}

void MainCamera::CameraSet(VirCamType shot) {
  if (shot == CurrentVirtualCamId) return;
  delayed.Stop();
  if (!Find(+shot)) return;
  CurrentVirtualCamId = shot;
  Switch(+shot);
}

void MainCamera::CameraSet(VirCamType shot, float delayTime) { Restart(delayed, Co_CameraSet(shot, delayTime)); }

Sequence MainCamera::Co_CameraSet(VirCamType shot, float delayTime) {
  co_await Seconds(delayTime);
  CameraSet(shot);
}

void MainCamera::CameraSetBefore() {
  if (previous) CameraSet(VirCamType(previous->id));
}

void MainCamera::OnCameras() {
  constexpr float FadeSeconds = 0.13f, Unseen = 0.02f;
  constexpr float NodPace = 61, SwayPace = 43;  // Radians a second.
  Director::OnCameras();
  if (shake < Unseen || !live) return;

  const Clock& clock = Clock::Current();
  const auto now = float(clock.gameTime.TotalSeconds());
  const float degrees = mainCamera->fieldOfView * shake / 100;
  object->rotation = object->rotation * Quat::Euler(Vec3{Cos(now * NodPace), Sin(now * SwayPace), 0} * degrees);
  shake *= Exp(-clock.delta / FadeSeconds);
}
