// The batter's controls: the kind of swing, and the pads that aim and start it.
#pragma once

#include "match/control/InGameMember.h"

class BtnHit : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);
};
