/*
 * Pins a screen object to something in the field, working out its place anew in each OnCameras
 * call.
 */
#include "match/hud/FieldTag.h"

#include "core/CameraManager.h"
#include "core/ui/UIManager.h"
#include "engine/render/Camera.h"

// After the cameras have moved, or it would trail behind them.
FieldTag::FieldTag() { frameOrder = 1000; }

void FieldTag::FollowAt(const Ref<SceneObject>& target, Vec3 uiOffset, Vec3 worldOffset) {
  object->Show();
  followed = target;
  onScreen = uiOffset;
  inField = worldOffset;
}

void FieldTag::OnCameras() {
  if (!followed) return;
  const Vec3 point = followed->WorldPosition() + inField;
  // A point behind the camera has no proper place on the screen. The tag is shrunk to nothing
  // instead of hidden, because OnHide would forget whom it follows.
  const bool isInFront = CameraManager::Instance()->mainCamera->WorldToScreen(point).z > 0;
  object->scale = isInFront ? Vec3::One : Vec3{};
  object->SetWorldPosition(UIManager::Instance()->WorldToUIPos(point, onScreen));
  object->position.z = 0;
}
