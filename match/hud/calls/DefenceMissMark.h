// The exclamation mark over the head of a fielder who has missed the ball.
#pragma once

#include "match/hud/FieldTag.h"

class Animator;

class DefenceMissMark : public FieldTag {
 public:
  // Follows the object for a second. The first offset is on the screen, the second in the field.
  void Show(const Ref<SceneObject>& obj, Vec3 addUIPos, Vec3 addWorldPos);

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Hide();

  Ref<Animator> anim;
  Running hiding;
};
