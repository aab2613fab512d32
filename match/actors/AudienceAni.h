// Moves the crowd of the ballpark's mesh that it stands on, by showing one frame of the crowd's picture after another.
#pragma once

#include "engine/scene/Screen.h"

class AudienceAni : public Screen {
  void Fill(Layout& layout) override;
  void OnShow() override { Restart(moving, Co_Move()); }

  Sequence Co_Move();
  void ShowFrame(int frame);

  std::string crowdMaterial = "Crowd";  // It moves every material whose name begins so.
  float aniTime = 1;                    // Seconds a frame.
  Running moving;
};
