// The buttons that choose a pitch.
#pragma once

#include "match/control/InGameMember.h"

class BtnPitcher : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);
};
