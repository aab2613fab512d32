// The final score. It leads on to the mode's own result, or to the lobby.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/PlayerEnums.h"

class Animator;
class Label;
class ScoreboardUI;
class NumberUI;
class Texture;

class GameResultUI : public Screen {
 public:
  void Setting();

 private:
  struct Side {
    void Fill(Layout& layout);
    void Setting(Zez::HomeAway side) const;

    Ref<Texture> logo;
    Ref<Label> teamName;
    Ref<NumberUI> score, scoreMax;  // The second for one that has reached the limit.
  };

  void Fill(Layout& layout) override;

  Sequence Co_NextStep();

  Ref<Animator> anim, anim2;  // The verdict, and the score below it.
  Side away, home;
  Ref<SceneObject> tutorialMessage;
  Ref<ScoreboardUI> scoreBoard;  // For a lesson.
};
