// The package of the day, the banner of the ladder while that runs, and the shop's other packages.
#pragma once

#include "ui/offers/OfferShelf.h"

class ShopListPack_Special;
class ShopStepPackageUI;

class ShopCategoryPackage : public OfferShelf {
 public:
  void UpdateUI(bool initPos) override;

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> soldOutObj;
  Ref<ShopStepPackageUI> stepPack;
  Ref<ShopListPack_Special> leftPack;
  std::vector<Ref<ShopListPack_Special>> specialList;
};
