// Does as the tutorial's films say, with a finger: swings on the hint, chooses the first pitch, and lets the gauge go
// in the yellow. Popups are left to others. It plays for as long as it is switched on.
#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Screen.h"

class Pupil : public Screen {
  void OnShow() override { Start(Co_Play()); }

  Sequence Co_Play();
  Sequence Co_Tap(Vec2 pixel);
  Sequence Co_ThrowPitch();
};
