// The drill of the day on its tile of the mode page: the positions that it rewards, and the tickets.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Grid;
class Label;
class Sprite;

class SituationTrainingBtn : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }

  void Setting();

  Ref<Label> title, day, ticket, timer;
  std::vector<Ref<Sprite>> positionIcons;
  Ref<Grid> positionGrid;
  Ref<SceneObject> timerObj;
  Running countdown;
};
