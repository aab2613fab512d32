// Pages that explain the ways in which cards grow, and when each opens.
#pragma once

#include "engine/scene/Screen.h"

class GrowthContentsOpenPop : public Screen {
 public:
  void SetPop();
};
