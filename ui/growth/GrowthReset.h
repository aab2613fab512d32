// The same as a page of another screen, which knows the card already.
#pragma once

#include "ui/growth/StatResetPop.h"

class GrowthReset : public StatResetPop {
 private:
  void OnShow() override {
    if (player) UpdateUI();
  }
};
