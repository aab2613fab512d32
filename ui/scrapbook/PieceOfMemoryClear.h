// The call at the end of a stage.
#pragma once

#include "engine/scene/Screen.h"

class Animator;

class PieceOfMemoryClear : public Screen {
 public:
  void SetResult(bool isWin);

 private:
  void Fill(Layout& layout) override;

  Ref<Animator> resultAni;
};
