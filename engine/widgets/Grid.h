// Places children at equal steps, rightward and downward. With the pivot at the top left the first is at the origin.
#pragma once

#include "engine/widgets/Arrangement.h"

class Grid : public Arrangement {
 public:
  void Fill(Layout& layout) override;

  Vec2 cell{200, 200};
  bool vertical = false;  // A line is a column, not a row.
  int perLine = 0;        // 0: all in one line.

 private:
  void Place(const std::vector<Ref<SceneObject>>& cells) override;
};
