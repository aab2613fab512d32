// The starters, with the next one in the middle, and the relievers.
#pragma once

#include "ui/cards/LineupRender.h"

class PitcherLineupRender : public LineupRender {
 private:
  std::vector<int> Players() const override;
};
