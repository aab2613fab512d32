// What the shop sells for honour points.
#pragma once

#include "ui/offers/OfferShelf.h"

class ShopListHonor;

class ShopCategoryHonor : public OfferShelf {
 public:
  void UpdateUI(bool initPos) override;

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> soldOutObj;
  std::vector<Ref<ShopListHonor>> honorList;
};
