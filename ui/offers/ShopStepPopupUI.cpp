#include "ui/offers/ShopStepPopupUI.h"

#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "tables/SysMessageType.h"
#include "ui/offers/OfferClock.h"
#include "ui/offers/ShopStepItemUI.h"

SCREEN(ShopStepPopupUI, Screen, WIDGETS(stepItem, bonusItem, timeObj))
SCREEN_PATH(ShopStepPopupUI, "UI/Prefabs/offers/StepPackagePopUpUI")

// The layout has places for so many steps and bonuses. What finds none is not shown.
void ShopStepPopupUI::Setting() {
  const ShopData& shop = *UserData::Instance()->shopData;
  timeObj->CountDown(shop.StepPackageRemainTime, SysMessageType::Shop_AvailableSale);
  size_t steps = 0, bonuses = 0;
  for (const Ref<Zez::StepPackageGoods>& goods : shop.StepPackageInfo->Goods) {
    if (goods->BonusStep == 0 && steps < stepItem.size()) stepItem[steps++]->Setting(goods);
    if (goods->BonusStep != 0 && bonuses < bonusItem.size()) bonusItem[bonuses++]->Setting(goods);
  }
}
