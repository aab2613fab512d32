#include "ui/offers/ShopStepItemUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/Tweens.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CurrencyUI.h"
#include "ui/offers/ShopStepBuyPopupUI.h"

SCREEN(StepCellUI, Screen, WIDGETS(Texture, Back, Lock) EVENTS(OnClickInfo))
SCREEN(ShopStepItemUI, StepCellUI, WIDGETS(Num, BonusBefore, BonusBeforeNum, Cleared, CurrentStep, price))
SCREEN(ShopStepBonusItemUI, StepCellUI, WIDGETS(Title, Desc, Complete, Rewardable, pulse))

void StepPriceUI::Fill(Layout& layout) { WIDGETS(dcUI, free, Ad) }

void StepPriceUI::Show(const Zez::StepPackageGoods& goods) {
  const bool isFree = goods.PriceType == Zez::PriceType::None, isAdvert = goods.PriceType == Zez::PriceType::AD;
  free->SetActive(isFree);
  Ad->SetActive(isAdvert);
  dcUI->object->SetActive(!isFree && !isAdvert);
  dcUI->Setting(goods.PriceValue, goods.PriceValue, goods.PriceType);
}

void StepPriceUI::Hide() {
  for (const Ref<SceneObject>& look : {free, Ad, dcUI->object}) look->Hide();
}

void StepCellUI::Setting(const Ref<Zez::StepPackageGoods>& shown) {
  goods = shown;
  Texture->Load("Texture/Shop/" + goods->PackageResource);
  Back->image = Format("BackShop{0}", goods->Bg);
  Lock->SetActive(!UserData::Instance()->shopData->IsStepOpen(*goods));
}

void StepCellUI::OnClickInfo() {
  if (goods && !goods->Purchased) Open<ShopStepBuyPopupUI>()->Setting(goods);
  AudioManager::Instance()->PlayUINormalClk();
}

void ShopStepItemUI::Setting(const Ref<Zez::StepPackageGoods>& shown) {
  StepCellUI::Setting(shown);
  const ShopData& shop = *UserData::Instance()->shopData;
  Num->text = BonusBeforeNum->text = ToText(goods->Step);
  BonusBefore->SetActive(std::ranges::any_of(shop.StepPackageInfo->Goods,
                                             [&](const auto& other) { return other->BonusStep == goods->Step; }));
  Cleared->SetActive(goods->Purchased);
  CurrentStep->SetActive(!goods->Purchased && shop.IsStepOpen(*goods));
  price.Show(*goods);
}

void ShopStepBonusItemUI::Setting(const Ref<Zez::StepPackageGoods>& shown) {
  StepCellUI::Setting(shown);
  const bool isWaiting = !goods->Purchased && UserData::Instance()->shopData->IsStepOpen(*goods);
  Complete->SetActive(goods->Purchased);
  Rewardable->SetActive(isWaiting);
  pulse->SetEnabled(isWaiting);
  Title->text = Format(TextOf(SysMessageType::Shop_Step_Bonus_Step), goods->BonusStep);
  Desc->text = goods->ProductName;
}
