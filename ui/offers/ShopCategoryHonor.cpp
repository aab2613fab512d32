/*
 * Lays out the account's honour goods in cells that are kept between updates.
 */
#include "ui/offers/ShopCategoryHonor.h"

#include "model/account/UserData.h"
#include "model/shop/HonorShopData.h"
#include "ui/offers/HonorShopGoods.h"

SCREEN(ShopCategoryHonor, OfferShelf, WIDGETS(soldOutObj))

void ShopCategoryHonor::UpdateUI(bool initPos) {
  constexpr int OffersInView = 6;
  const auto& goods = UserData::Instance()->honorShopData->HonorGoodsList;
  ShowOffers(honorList, goods, &ShopListHonor::SetGoods, listItem, *grid);
  soldOutObj->SetActive(honorList.empty());
  // Six offers fit and stand still; a seventh makes the shelf scroll.
  SetScrolling(goods.Count() > OffersInView, initPos);
}
