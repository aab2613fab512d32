// Not called by the game.
// Moves its object out of the way of a notch, when asked to. An <anchor within="Safe"> needs no asking.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"

ENUM(ScreenOrientation, int32_t, Unknown, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, AutoRotation)

class MoveIphoneX : public Screen {
 public:
  void ChangeDeviceOrietation(ScreenOrientation orientation);
  // For whoever starts it: follows the way in which the phone is held.
  Sequence WaitForRotate();

  // The way in which the notch is on this object's side; AutoRotation for both.
  ScreenOrientation checkScreenOrientation = ScreenOrientation::LandscapeRight;
  float movePosition = 62;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { defaultPos = object->position; }

  ScreenOrientation currentScreenOrientation = ScreenOrientation::Unknown;
  Vec3 defaultPos;
};
