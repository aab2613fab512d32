// A player's run of wins, or the one that a match has just ended. Its style is StreakMark.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class BattleMatchWinningStreakUI : public Screen {
 public:
  // It hides itself if neither is a streak.
  void Setting(int before, int current);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> up, broken;
  Ref<Label> upLabel, brokenLabel;
};
