// How the season pass works, and the points for a win, a tie and a loss.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Label;

class SuperPassHelpPopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  std::array<Ref<Label>, 3> lb_PointInfo;
};
