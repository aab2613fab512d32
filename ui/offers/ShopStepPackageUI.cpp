#include "ui/offers/ShopStepPackageUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "tables/SysMessageType.h"
#include "ui/offers/OfferClock.h"
#include "ui/offers/ShopStepPopupUI.h"

SCREEN(ShopStepPackageUI, Screen, WIDGETS(tx_Package, sp_Back, lb_Name, timeObj, newObj) EVENTS(StepPackClk))

void ShopStepPackageUI::SetPackage() {
  const ShopData& shop = *UserData::Instance()->shopData;
  const Zez::StepPackageInfo& ladder = *shop.StepPackageInfo;
  tx_Package->Load("Texture/Shop/" + ladder.StepPackageResource);
  sp_Back->image = Format("BackShop{0}", ladder.BG);
  lb_Name->text = ladder.Name;
  newObj->SetActive(shop.StepPackageRewardable());
  timeObj->CountDown(shop.StepPackageRemainTime, SysMessageType::Shop_AvailableSale);
}

void ShopStepPackageUI::StepPackClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (!UserData::Instance()->shopData->StepPackageRemainTime->NoTime()) Open<ShopStepPopupUI>();
}
