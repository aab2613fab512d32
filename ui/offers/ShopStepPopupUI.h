// The steps of the ladder and their bonuses.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class OfferClock;
class ShopStepBonusItemUI;
class ShopStepItemUI;

class ShopStepPopupUI : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { Setting(); }

  std::vector<Ref<ShopStepItemUI>> stepItem;
  std::vector<Ref<ShopStepBonusItemUI>> bonusItem;
  Ref<OfferClock> timeObj;
};
