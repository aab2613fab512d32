/*
 * Fills the shelf from the account's boxGoods. Unlike the deals and the uniforms, it scrolls
 * however few goods there are.
 */
#include "ui/shop/ShopCategoryBox.h"

#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "ui/shop/ShopListBox.h"

KNOWN_TO_LAYOUTS(ShopCategoryBox)

void ShopCategoryBox::UpdateUI(bool initPos) {
  ShowOffers(boxList, UserData::Instance()->shopData->boxGoods, &ShopListBox::SetGoods, listItem, *grid);
  SetScrolling(true, initPos);
}
