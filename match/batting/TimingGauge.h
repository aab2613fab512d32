// Shows after a swing how early or late it was.
#pragma once

#include "match/control/InGameMember.h"

class TimingGauge : public InGameMember {
 public:
  void Init() override;
  void Show();
  void Hide();
};
