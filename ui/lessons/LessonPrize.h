// What waits at the end of the course: how many wins it still takes, and the cards that its XP will make.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class LessonPrize : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<SceneObject> cards;  // Hidden while the XP makes none.
  Ref<Label> cardCount;
  Ref<Label> total;  // Optional, as are the marks of the wins.
  std::vector<Ref<SceneObject>> wins;
};
