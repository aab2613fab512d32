// The ellipse around the pitcher's aim, within which a plain pitch may stray.
#pragma once

#include "match/control/InGameMember.h"

class PitchCursor : public InGameMember {
 public:
  void Init() override;
  void Hide();
};
