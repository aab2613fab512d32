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
  pen.tint = pen.tint * Lerp(Color::White, pressedTint, sinking);
  pen.ScaleAbout(Bounds().Centre(), {scale, scale});
}

// All of it while it is held; below 0 where it springs beyond its place.
float Button::Sinking() const {
  if (IsHeld()) return 1;
  const float share = (Clock::Current().realTime - letGoAt).TotalSeconds() / SpringSeconds;
  return share < 1 ? 1 - Eased(Ease::Back, share) : 0;
}

void Button::Close() {
  if (!sounds) (*clickSound)();
  TouchArea::Close();
}
