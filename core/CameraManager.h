// Not called by the game: MainCameraSetActive.
// Holds the camera that films the current scene, and finds the place in the UI at which it shows a point.
#pragma once

#include "core/Singleton.h"

class Camera;
class Canvas;

class CameraManager : public ComponentSingleton<CameraManager> {
 public:
  static Ref<Canvas> UICamera();

  void MainCameraSetActive(bool active);
  // In the UI's world, at depth 0.
  Vec3 GetWorldPosition(Vec3 scenePoint) const;

  Ref<Camera> mainCamera;  // A scene that has one sets it.
};
