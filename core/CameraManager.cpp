/*
 * Films with one camera and shows in another: a scene point goes through the main camera to the
 * screen, then through the UI canvas into its world.
 */
#include "core/CameraManager.h"

#include "core/ui/UIManager.h"
#include "engine/widgets/Canvas.h"

KNOWN_TO_LAYOUTS(CameraManager)

Ref<Canvas> CameraManager::UICamera() { return UIManager::Instance()->uiCamera; }

void CameraManager::MainCameraSetActive(bool active) { mainCamera->object->SetActive(active); }

Vec3 CameraManager::GetWorldPosition(Vec3 scenePoint) const {
  return ToVec3(UICamera()->ToWorld(mainCamera->WorldToScreen(scenePoint).XY()).XY());
}
