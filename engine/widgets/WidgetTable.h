// Places children of different sizes in rows and columns, each as large as the widgets in it need.
#pragma once

#include "engine/widgets/Arrangement.h"

class WidgetTable : public Arrangement {
 public:
  void Fill(Layout& layout) override;

  int columns = 1;  // 0: all in one row.
  Vec2 gap;
  Pivot cellPivot = Pivot::TopLeft;  // Where a child lies in a larger cell.

 private:
  void Place(const std::vector<Ref<SceneObject>>& cells) override;
};
