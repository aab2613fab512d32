/*
 * Fills the package on the left, the ladder's banner and the grid of packages from the shop's
 * data.
 */
#include "ui/offers/ShopCategoryPackage.h"

#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "ui/offers/ShopListPack_Special.h"
#include "ui/offers/ShopStepPackageUI.h"

SCREEN(ShopCategoryPackage, OfferShelf, WIDGETS(soldOutObj, stepPack, leftPack))

void ShopCategoryPackage::UpdateUI(bool initPos) {
  constexpr int OffersInView = 3;
  const ShopData& shop = *UserData::Instance()->shopData;
  leftPack->SetGoodsLeftTap(shop.dailyPack);
  // The time is read only if there is a ladder at all.
  const bool hasLadder = shop.StepPackageInfo && !shop.StepPackageRemainTime->NoTime();
  stepPack->object->SetActive(hasLadder);
  if (hasLadder) stepPack->SetPackage();
  ShowOffers(specialList, shop.packageGoods, &ShopListPack_Special::SetGoodsListItem, listItem, *grid);

  // The banner takes a place like a package, the left one does not: 3 packages and a ladder make
  // 4, more than 3, so the shelf scrolls.
  const int offers = shop.packageGoods.Count() + hasLadder;
  soldOutObj->SetActive(offers == 0);
  SetScrolling(offers > OffersInView, initPos);
}
