// The shout at the end of a drill.
#pragma once

#include "engine/scene/Screen.h"

class Animator;

class SituationTrainingResult : public Screen {
 public:
  void SetResult(bool isWin);

 private:
  void Fill(Layout& layout) override;

  Ref<Animator> resultAni;
};
