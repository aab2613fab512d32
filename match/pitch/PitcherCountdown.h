// The seconds in which a pitch must be chosen.
#pragma once

#include "match/control/InGameMember.h"

class PitcherCountdown : public InGameMember {
 public:
  void Init() override;
  void Show();
  void Hide();
  void LoopSoundOff();
};
