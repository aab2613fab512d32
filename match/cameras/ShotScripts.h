// What a shot may do by itself each time that it goes live. Each of these stands on a shot's object.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "match/cameras/InGameVirtualCamera.h"

// Zooms once the ball has flown a share of the way to its first bounce.
class CameraFov : public Screen {
  void Fill(Layout& layout) override;
  void OnShow() override { Restart(running, FovSequence()); }

  Sequence FovSequence();

  float ballCircleStart = 0, duration = 1, targetFov = 30;
  float InitFov = 0;  // The shot's own, if none is given.
  Running running;
};

// Moves from `initPos` to a target, wherever that has got to by then.
class CameraMove : public Screen {
  void Fill(Layout& layout) override;
  void OnShow() override;

  Sequence MoveSequence();

  InGameVirtualCamera::TargetType targetPosType{};
  float duration = 1;
  Vec3 offset, initPos;
  Running running;
};

// Plays keys of the lens and of the time scale, and then goes back to the shot before. Its waits are real seconds, and
// a popup holds it.
//
//   <with is="CameraZoomEffect" restoreCameraSet="1.5">
//     <zoom delay="0" tweenTime="0.2" fov="18" duration="0.6"/>
//     <time delay="0.1" TimeScale="0.3" duration="0.8"/>
//   </with>
class CameraZoomEffect : public Screen {
  struct ZoomData {
    float delay, tweenTime, fov, duration;
  };
  struct TimeData {
    float delay, TimeScale, duration;
  };

  void Fill(Layout& layout) override;
  void OnShow() override;
  void OnHide() override;

  void ReadKeys(Layout& layout);
  Sequence Co_Zoom();
  Sequence Co_Tween(float fov, float seconds);
  Sequence Co_Time();
  Sequence Co_Return();

  std::vector<ZoomData> ZoomDatas;
  std::vector<TimeData> TimeDatas;
  float restoreTweenTime = 0.2f, restoreCameraSet = 1;
};

// Nobody comes between the camera and whom it looks at. Whoever would is left out of the picture until it ends.
class ClearView : public Screen {
 public:
  ClearView() { frameOrder = 50; }  // After the camera has moved.

  void OnShow() override { isNew = true; }
  void OnCameras() override;
  void OnHide() override;

 private:
  void Fill(Layout& layout) override;
  void LeaveOut(const Ref<SceneObject>& person);

  struct Absentee {
    Ref<SceneObject> person;
    int layer;
  };
  std::vector<Absentee> leftOut;
  bool isNew = true;
};
