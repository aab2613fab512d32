/*
 * Shifts its object sideways while the phone is held in a chosen landscape direction, by asking
 * the display every frame.
 */
#include "core/widgets/MoveIphoneX.h"

SCREEN(MoveIphoneX, Screen, SETTINGS(checkScreenOrientation, movePosition))

void MoveIphoneX::ChangeDeviceOrietation(ScreenOrientation orientation) {
  using enum ScreenOrientation;
  currentScreenOrientation = orientation;
  if (orientation != LandscapeLeft && orientation != LandscapeRight) return;
  // Starting from the default place keeps repeated turns from adding up. Other orientations return
  // earlier and leave the object where it is.
  object->position = defaultPos;
  if (checkScreenOrientation != orientation && checkScreenOrientation != AutoRotation) return;
  object->position.x += orientation == LandscapeLeft ? movePosition : -movePosition;
}

Sequence MoveIphoneX::WaitForRotate() {
  // Makes the first pass see a change and place the object.
  currentScreenOrientation = ScreenOrientation::Unknown;
  while (true) {
    if (Display::Current().heldAs != currentScreenOrientation) ChangeDeviceOrietation(Display::Current().heldAs);
    co_await NextFrame();
  }
}
