// The banner that opens play. In a real-time match both phones start from it together.
#pragma once

#include "engine/scene/Screen.h"

class PlayBall : public Screen {
 public:
  // The banner comes once in a match. After that, play just starts.
  void SetPlayBall();

 private:
  void Fill(Layout& layout) override;

  Sequence Co_PlayBall();

  bool hasOpened = false;
};
