// The sweeping gauge. The pitcher drags his aim, and stops it by letting go.
#pragma once

#include "match/control/InGameMember.h"

class PitcherGauge : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);
  void Hide();  // In a while.
  void SetConsumeEffectEnable(bool enable);
};
