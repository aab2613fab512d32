// The memberships of the shop.
#pragma once

#include "ui/offers/OfferShelf.h"

class ShopListMembership;

class ShopCategoryMembership : public OfferShelf {
 public:
  void UpdateUI(bool initPos) override;

 private:
  Sequence Co_NextDay();

  std::vector<Ref<ShopListMembership>> membershipList;
  // The one wait of Co_NextDay; UpdateUI restarts it instead of adding a second.
  Running timeSequence;
};
