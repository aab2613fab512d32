#include "match/cameras/GameCamera.h"

#include "core/CameraManager.h"
#include "engine/base/Numbers.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"

KNOWN_TO_LAYOUTS(GameCamera)
KNOWN_TO_LAYOUTS(GameFadeCamera)

void GameCamera::OnCreate() { myCamera = object->GetOrAdd<Camera>(); }

void GameCamera::CreateRenderTexture(int width, int height) {
  myCamera->target = renderTexture = Picture::RenderTarget(width, height);
}

void GameFadeCamera::InitCamera() {
  targetCamera = CameraManager::Instance()->mainCamera;
  const Vec2 screen = targetCamera->PixelSize();
  CreateRenderTexture(Trunc(screen.x), Trunc(screen.y));
  object->Hide();
}

void GameFadeCamera::PrtScr() {
  const Camera& from = *targetCamera;
  object->SetWorldPosition(from.object->WorldPosition());
  object->SetWorldRotation(from.object->WorldRotation());
  myCamera->fieldOfView = from.fieldOfView;
  myCamera->nearest = from.nearest;
  myCamera->farthest = from.farthest;
  myCamera->layers = from.layers;
  myCamera->background = from.background;
  object->Show();
}
