#include "ui/shop/ShopListMoney.h"

#include "app/common/Texts.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/shop/Goods.h"
#include "ui/shop/ShopItemInfoPop.h"

SCREEN(ShopListGold, ShopListCell, WIDGETS(lb_Name, tx_Icon, lb_Price))
SCREEN(ShopListGem, ShopListGold, WIDGETS(lb_EventPriceBefore, lb_EvnetPriceNow, lb_Bonus, bonusObj))

void ShopListGold::SetGoods(const Ref<MoneyGoodsData>& goods) {
  moneyGoods = goods;
  const Zez::ShopGameMoney& pack = *goods->shopGameMoney;
  lb_Name->text = goods->goods->ProductName;
  tx_Icon->Load("Texture/Shop/" + pack.ShopGameMoneyResource);
  SetPrice(pack);
  lb_Price->text = Common::GetNumberFormat(pack.ItemValue);
}

void ShopListGold::OpenGoods() { Open<ShopItemInfoPop>()->SetPopup(moneyGoods); }

void ShopListGem::SetGoods(const Ref<MoneyGoodsData>& goods) {
  ShopListGold::SetGoods(goods);
  SetSale(*goods);
  SetLimit(goods->goods->BuyLimitCount, goods->goods->BuyCount);

  const Zez::ShopGameMoney& pack = *goods->shopGameMoney;
  bonusObj->SetActive(pack.ItemBonusRatio >= 1);
  if (pack.ItemBonusRatio < 1) return;
  lb_Price->text = "";
  lb_Bonus->text = Format("{0}%", pack.ItemBonusRatio);
  lb_EventPriceBefore->text = Common::GetNumberFormat(pack.ItemBasicValue);
  lb_EvnetPriceNow->text = Common::GetNumberFormat(pack.ItemValue);
}
