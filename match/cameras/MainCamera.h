// The camera of the match. It takes its picture from one shot at a time, and blends from the last to the next.
#pragma once

#include "engine/scene/Screen.h"
#include "match/cameras/VirCamType.h"

class Camera;

class MainCamera : public Screen {
 public:
  // A shot that the scene lacks changes nothing.
  void CameraSet(VirCamType shot);
  void CameraSet(VirCamType shot, float delayTime);
  void CameraSetBefore();

  Ref<Camera> mainCamera;
  VirCamType CurrentVirtualCamId = VirCamType::None;
};
