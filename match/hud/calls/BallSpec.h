// The name and the speed of a pitch, where it arrived.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Sprite;

class BallSpec : public Screen {
 public:
  void Show(bool show);

 private:
  void Fill(Layout& layout) override;
  void FitPlate();

  Ref<Label> nameLb, speedLb;
  Ref<Sprite> back;
  float padding = 0, gap = 0;  // Beside the two texts, and between them.
  float lowest = 0;            // The plate hangs below the mark of a pitch, and stands above one lower than this.
};
