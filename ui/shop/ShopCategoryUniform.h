// The shop's uniforms.
#pragma once

#include "ui/shop/ShopCategory.h"

class ShopCategoryUniform : public ShopListCategory {
 public:
  void UpdateUI(bool initPos) override;
};
