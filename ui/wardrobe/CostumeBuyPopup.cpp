/*
 * Shows one costume on offer with its price, discount and stat bonuses, and runs the caller's
 * action when the buy button is tapped. SetPopup has to come before any tap, as it supplies that
 * action.
 */
#include "ui/wardrobe/CostumeBuyPopup.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/shop/Goods.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/UniformTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/wardrobe/CostumeBonusUI.h"

SCREEN(CostumeBuyPopup, Screen,
  WIDGETS(lb_Name, tx_Costume, saleObj, lb_salePer, bonusUI, currencyDcUI)
  EVENTS(BuyClk))
SCREEN_PATH(CostumeBuyPopup, "UI/Prefabs/wardrobe/CostumeBuyPopupUI")

void CostumeBuyPopup::SetPopup(const Ref<CostumeGoodsClientData>& offer, Action<> buy) {
  const Zez::CostumeGoodsData& goods = *offer->goods;
  buyCall = std::move(buy);
  lb_Name->text = TextOf(offer->costumeBasic->CostumeNameId);
  tx_Costume->Load("Texture/Costume/" + offer->costumeBasic->IconResource);
  saleObj->SetActive(goods.DiscountRatio > 0);
  lb_salePer->text = Format("{0}%", goods.DiscountRatio);
  bonusUI->SetCostume(offer->costumeBasic);
  currencyDcUI->Setting(goods.PriceBasicValue, goods.PriceValue, goods.PriceType);
}

void CostumeBuyPopup::BuyClk() {
  // The action runs before the popup is destroyed, because buyCall is a member of it.
  buyCall();
  object->Destroy();
}
