// What tells of the run limit.
#pragma once

#include "engine/scene/Screen.h"

class Label;

// The runs of the side at bat, against the limit.
class MaxScore : public Screen {
 public:
  void SetScore();

 private:
  void Fill(Layout& layout) override;

  Ref<Label> score, maxScore;
};

// The banner of a half that has ended on it.
class MaxScoreChange : public Screen {
 public:
  void Show(float time);

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Hide(float time);

  Ref<SceneObject> ani;
};
