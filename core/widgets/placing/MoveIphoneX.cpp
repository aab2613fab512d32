/*
 * Polls once a frame how the phone is held and, on a change, shifts the object sideways from its
 * resting place if the notch is on the side to watch.
 */
#include "core/widgets/placing/MoveIphoneX.h"

#include "engine/device/Display.h"

namespace {

// The notch is at the phone's top, so the wider unsafe margin tells which way it was turned.
ScreenOrientation HeldAs() {
  const Display& display = Display::Current();
  if (display.nativeSize.y > display.nativeSize.x) return ScreenOrientation::Portrait;
  // Safe shares of 0.05 to 1 add up to 1.05, so the notch is on the left; equal margins also count
  // as left.
  bool notchOnRight = display.safeShare.min.x + display.safeShare.max.x < 1;
  return notchOnRight ? ScreenOrientation::LandscapeRight : ScreenOrientation::LandscapeLeft;
}

}  // namespace

SCREEN(MoveIphoneX, Screen, SETTINGS(checkScreenOrientation, movePosition))

void MoveIphoneX::ChangeDeviceOrietation(ScreenOrientation orientation) {
  using enum ScreenOrientation;
  currentScreenOrientation = orientation;
  if (orientation != LandscapeLeft && orientation != LandscapeRight) return;
  // Each turn starts from the resting place, so shifts don't add up.
  object->position = defaultPos;
  if (checkScreenOrientation != orientation && checkScreenOrientation != AutoRotation) return;
  object->position.x += orientation == LandscapeLeft ? movePosition : -movePosition;
}

Sequence MoveIphoneX::WaitForRotate() {
  // HeldAs never gives Unknown, so the first pass places the object at once.
  currentScreenOrientation = ScreenOrientation::Unknown;
  while (true) {
    if (HeldAs() != currentScreenOrientation) ChangeDeviceOrietation(HeldAs());
    co_await NextFrame();
  }
}
