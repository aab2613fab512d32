// Goes with whoever's run has ended the match, or the half.
#pragma once

#include "match/cameras/InGameVirtualCamera.h"

class ScorerShot : public InGameVirtualCamera {
 public:
  void OnShow() override;
  void Fill(Layout& layout) override;
};
