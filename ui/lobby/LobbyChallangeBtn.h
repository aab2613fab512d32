// Lights a mark on a button while the reward of a world league waits.
#pragma once

#include "engine/scene/Screen.h"

class LobbyChallangeBtn : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override;

  Ref<SceneObject> notice;
};
