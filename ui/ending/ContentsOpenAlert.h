// Tells the player that the match just played has opened a challenge mode.
#pragma once

#include "engine/scene/Screen.h"

class ContentsOpenAlert : public Screen {
 public:
  // Shown only if a mode opens at exactly that many games.
  void Setting(int gameCount);

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> POM, WorlLeague, Situation, Lesson;
};
