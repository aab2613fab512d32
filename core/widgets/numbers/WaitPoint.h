// Not called by the game.
// Writes ".", "..", "..." into a label, over and over.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class WaitPoint : public Screen {
  void Fill(Layout& layout) override;
  void OnShow() override { Restart(dots, Count()); }

  Sequence Count();

  Ref<Label> point;
  Running dots;
};
