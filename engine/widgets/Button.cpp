/*
 * Adds a click sound and a pressed look to a touch area. The look is worked out from the clock at
 * each drawing, so no animation has to be kept or advanced.
 */
#include "engine/widgets/Button.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Pen.h"
#include "engine/widgets/Tween.h"

namespace {

constexpr float SpringSeconds = 0.2f;

}  // namespace

COMPONENT("button", Button, TouchArea, SETTINGS(pressedScale, pressedTint, sounds))

void Button::Tap() {
  if (sounds) (*clickSound)();
  TouchArea::Tap();
}

void Button::Dress(Pen& pen) const {
  TouchArea::Dress(pen);
  const float sinking = Sinking(), scale = Mix(1.0f, pressedScale, sinking);
  if (sinking == 0) return;
  pen.tint = pen.tint * Mix(Color::White, pressedTint, sinking);
  pen.ScaleAbout(Bounds().Centre(), {scale, scale});
}

// 1 while it is held, then less and less.
float Button::Sinking() const {
  if (IsHeld()) return 1;
  // Time runs from letGoAt: after 0.1 s the share is 0.5, and from 0.2 s on the button is fully
  // back.
  const float share = (Clock::Current().realTime - letGoAt).TotalSeconds() / SpringSeconds;
  return share < 1 ? 1 - Eased(Ease::Out, share) : 0;
}

void Button::Close() {
  // The opposite condition to Tap's, so a button that is tapped and then closes clicks once, not
  // twice.
  if (!sounds) (*clickSound)();
  TouchArea::Close();
}
