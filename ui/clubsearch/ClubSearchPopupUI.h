// The clubs: the best, the suggested, those of a search, and those that the player has applied to.
#pragma once

#include "engine/scene/Screen.h"

class ClubSearchPopupUI : public Screen {
 public:
 private:
  void Fill(Layout& layout) override;
};
