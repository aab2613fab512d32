#include "ui/shop/ShopCategoryBox.h"

#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "ui/shop/ShopListBox.h"

KNOWN_TO_LAYOUTS(ShopCategoryBox)

void ShopCategoryBox::UpdateUI(bool initPos) {
  ShowGoods<ShopListBox>(UserData::Instance()->shopData->boxGoods, initPos);
}
