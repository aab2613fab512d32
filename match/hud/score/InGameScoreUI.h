// The score that rises from the foot of the screen when runs come in, and between the halves.
#pragma once

#include "engine/scene/Screen.h"
#include "model/match/PlayData.h"

class Animator;
class Label;
class MaxScore;
class NumberUI;
class Texture;

class InGameScoreUI : public Screen {
 public:
  // A score that differs from the one before jumps. A later call takes the place of an earlier one.
  void Show(int beforeAwayScore, int beforeHomeScore, float time, bool addScore);

 private:
  struct Side {
    void Fill(Layout& layout);
    void Set(HomeAway side, int before);

    Ref<Texture> logo;
    Ref<Label> teamName;
    Ref<NumberUI> runs, runsAtLimit;
    Ref<Animator> scoreAnim;
    Ref<SceneObject> me, limitMark;
  };

  void Fill(Layout& layout) override;
  Sequence Co_Hide(float time);

  Side away, home;
  Ref<Animator> m_animator;
  Ref<SceneObject> maxScoreAni;
  Ref<MaxScore> maxScoreUI;  // Absent where there is no limit.
  Running hiding;
};
