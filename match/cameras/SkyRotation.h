// Turns what it stands on, such as a layer of clouds, slowly round the ballpark.
#pragma once

#include "engine/scene/Screen.h"

class SkyRotation : public Screen {
  void Fill(Layout& layout) override;
  void OnShow() override { Restart(turning, Co_Turn()); }

  Sequence Co_Turn();

  float speed = 1;  // At 5 it turns by a degree a second.
  float angle = 0;
  Running turning;
};
