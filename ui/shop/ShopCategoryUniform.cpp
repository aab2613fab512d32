/*
 * Lists the uniforms on sale, with a sold-out sign when there are none. Six goods stand still, and
 * a seventh makes the list scroll.
 */
#include "ui/shop/ShopCategoryUniform.h"

#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "ui/shop/ShopListUniform.h"

SCREEN(ShopCategoryUniform, OfferShelf, WIDGETS(soldOutObj))

void ShopCategoryUniform::UpdateUI(bool initPos) {
  const auto& goods = UserData::Instance()->shopData->uniformGoods;
  ShowOffers(uniformList, goods, &ShopListUniform::SetGoods, listItem, *grid);
  soldOutObj->SetActive(goods.empty());
  SetScrolling(goods.Count() > 6, initPos);
}
