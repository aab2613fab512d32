// The nine fielders of the current line-up, from C to DH.
#pragma once

#include "ui/cards/LineupRender.h"

class DefenceLineupRender : public LineupRender {
 private:
  std::vector<int> Players() const override;
};
