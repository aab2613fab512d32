// The shop's uniforms.
#pragma once

#include "ui/offers/OfferShelf.h"

class ShopListUniform;

class ShopCategoryUniform : public OfferShelf {
 public:
  void UpdateUI(bool initPos) override;

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> soldOutObj;  // In place of uniforms.
  std::vector<Ref<ShopListUniform>> uniformList;
};
