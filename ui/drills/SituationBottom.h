// The drill's goal and how far the player has come, on a bar over the match.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Label;

class SituationBottom : public Screen {
 public:
  // The match has ended: a mark takes the counter's place.
  void ShowEnd(bool isCleared);

 private:
  void Fill(Layout& layout) override;
  void OnFrame() override;

  Ref<Label> lb_Desc, lb_Progress;
  Ref<Animator> clearAnim;
  Ref<SceneObject> countObj;
};
