// The player's streak in the survival event, running or broken. Its style is SurvivalStreak.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Label;

class SuperSurvivalWinningUI : public Screen {
 public:
  // Shows it. The account must have the event's record.
  void Setting();

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> On, Off;
  Ref<Label> WinOn, WinOff;
  Ref<Animator> BreakingAni;
};
