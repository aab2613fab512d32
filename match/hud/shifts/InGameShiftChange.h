// The banner below the fielding side's name that tells both players of a new formation.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Label;
class TextWidthPosition;

class InGameShiftChange : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { AniEnd(); }
  void AniEnd();

  Ref<Animator> obj;  // Its states are named like the formations' icons.
  Ref<Label> shiftName;
  Ref<TextWidthPosition> icon;
};
