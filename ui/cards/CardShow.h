// The base of the shows for what has become of a card. Its animation brings the way out; until shortly before the
// turning point, a tap anywhere skips to the end.
//
// Its layout has back="None", a CardMusic, an `animator`, a hidden `btn_Close`, and a full area with
// click="BackSkipClk". Whatever the animation calls by events between `skipsBefore` and 0.9 of its length, DoSkipped
// calls too: then each is done once, skipped or not.
#pragma once

#include "engine/scene/Screen.h"

class Animator;

class CardShow : public Screen {
 protected:
  void Fill(Layout& layout) override;
  bool OnBackKey() override;

  // Plays the state that fits the card and what became of it.
  virtual void Animate(float progress) = 0;
  virtual void DoSkipped() = 0;
  void BackSkipClk();

  Ref<Animator> animator;
  Ref<SceneObject> btn_Close;
  float skipsBefore = 0.5f;
};
