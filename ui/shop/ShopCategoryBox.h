// The shop's boxes.
#pragma once

#include "ui/shop/ShopCategory.h"

class ShopCategoryBox : public ShopListCategory {
 public:
  void UpdateUI(bool initPos) override;
};
