// A row of stars, which closes up around those that show. Its style is Stars.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Grid;

class StarGradeUI : public Screen {
 public:
  void SetStar(int grade);

  std::vector<Ref<SceneObject>> starTransforms;

 private:
  void Fill(Layout& layout) override;

  Ref<Grid> grid;
};
