#include "engine/widgets/Button.h"

#include "engine/scene/Layout.h"
#include "engine/widgets/Pen.h"

COMPONENT("button", Button, TouchArea, SETTINGS(pressedScale, pressedTint, sounds))

void Button::Tap() {
  if (sounds) (*clickSound)();
  TouchArea::Tap();
}

void Button::Dress(Pen& pen) const {
  if (!IsHeld() || !interactable) return TouchArea::Dress(pen);
  pen.tint = pen.tint * pressedTint;
  pen.ScaleAbout(Bounds().Centre(), {pressedScale, pressedScale});
}

void Button::Close() {
  if (!sounds) (*clickSound)();
  TouchArea::Close();
}
