// The camera of the match. It takes its picture from one shot at a time, and blends from the last to the next. The
// shots stand in content/Match/cameras/.
#pragma once

#include "engine/world/Director.h"
#include "match/cameras/VirCamType.h"

class MainCamera : public Director {
 public:
  // A shot that the scene lacks changes nothing. Asking for any but the live one calls off a delayed switch.
  void CameraSet(VirCamType shot);
  void CameraSet(VirCamType shot, float delayTime);
  void CameraSetBefore();

  // Jolts the picture by so many hundredths of its height. It dies away in a moment.
  void Shake(float strength) { shake = strength; }

  void OnCreate() override;
  void OnCameras() override;
  void Fill(Layout& layout) override;

  Ref<Camera> mainCamera;
  VirCamType CurrentVirtualCamId = VirCamType::None;

 private:
  Sequence Co_CameraSet(VirCamType shot, float delayTime);

  Running delayed;
  float shake = 0;
};
