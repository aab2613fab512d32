// Moves a crowd whose picture is a film strip: five frames, one above the other.
#pragma once

#include "engine/scene/Screen.h"

class MeshRenderer;

class AudienceAni : public Screen {
  void Fill(Layout& layout) override;
  void OnShow() override { Restart(cheering, Co_Cheer()); }

  Sequence Co_Cheer();

  Ref<MeshRenderer> crowd;
  float aniTime = 1;  // Seconds a frame.
  Running cheering;
};
