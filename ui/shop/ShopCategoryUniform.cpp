#include "ui/shop/ShopCategoryUniform.h"

#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "ui/shop/ShopListUniform.h"

KNOWN_TO_LAYOUTS(ShopCategoryUniform)

void ShopCategoryUniform::UpdateUI(bool initPos) {
  ShowGoods<ShopListUniform>(UserData::Instance()->shopData->uniformGoods, initPos);
}
