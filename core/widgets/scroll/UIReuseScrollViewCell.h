// Not called by the game.
// The base of a cell that its scroll view hands the data of a row, and the base of that data.
#pragma once

#include "engine/scene/Screen.h"

struct IReuseCellData {
  virtual ~IReuseCellData() = default;

  int Index = 0;
};

class UIReuseScrollViewCell : public Screen {
 public:
  virtual void UpdateData(const Ref<IReuseCellData>& CellData) = 0;
};
