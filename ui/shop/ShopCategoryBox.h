// The shop's boxes.
#pragma once

#include "ui/offers/OfferShelf.h"

class ShopListBox;

class ShopCategoryBox : public OfferShelf {
 public:
  void UpdateUI(bool initPos) override;

 private:
  // The cells that ShowOffers fills. UpdateUI hands in the same list each time.
  std::vector<Ref<ShopListBox>> boxList;
};
