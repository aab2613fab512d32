// The bat's angle while the batter squares to bunt.
#pragma once

#include "match/control/InGameMember.h"

class BuntCursor : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);
};
