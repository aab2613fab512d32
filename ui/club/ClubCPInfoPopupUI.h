// How members earn club points.
#pragma once

#include "engine/scene/Screen.h"

class ClubCPInfoPopupUI : public Screen {
 public:
 private:
  void Fill(Layout& layout) override;
};
