// Places children of different sizes in rows and columns, each as large as the widgets in it need. It does so again
// when a child's own widget has another size, such as a label that follows its text.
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
  bool IsOutdated() const override;

  std::vector<Vec2> sizes;  // Of the children's own widgets, when they were placed.
};
