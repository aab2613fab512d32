// The promotion as a page of another screen, which knows the card already.
#pragma once

#include "ui/growth/StarPromotePop.h"

class GrowthStar : public StarPromotePop {
 private:
  void OnShow() override {
    if (player) UpdateUI();
  }
};
