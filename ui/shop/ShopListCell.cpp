#include "ui/shop/ShopListCell.h"

#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/shop/Goods.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CurrencyUI.h"

SCREEN(ShopListCell, Screen,
  WIDGETS(dcButton)
  OPTIONAL(soldOutObj, eventObj, timeObj, lb_Time, tp_Time, limitObj, lb_Limit)
  EVENTS(OnClickUI))

void ShopListCell::SetPrice(const Decimal& basicPrice, const Decimal& price, Zez::PriceType type) {
  dcButton->Setting(basicPrice, price, type, true);
}

void ShopListCell::SetSale(const BaseGoodsData& goods) {
  countdown.Stop();
  eventObj->SetActive(goods.IsEventGoods());
  timeObj->SetActive(bool(goods.remainTime));
  if (!goods.remainTime) return;
  Restart(countdown, Common::Co_RemainTime(lb_Time, goods.remainTime, tp_Time, SysMessageType::Shop_AvailableSale));
}

void ShopListCell::SetLimit(int limit, int bought) {
  limitObj->SetActive(limit > 0);
  if (limit > 0) lb_Limit->text = Format(TextOf(SysMessageType::Shop_BuyLimitCount), limit - bought);
  SetSoldOut(limit > 0 && bought >= limit);
}

void ShopListCell::SetSoldOut(bool soldOut) {
  soldOutObj->SetActive(soldOut);
  buyAbleFromCount = !soldOut;
}

void ShopListCell::OnClickUI() {
  AudioManager::Instance()->PlayUINormalClk();
  if (buyAbleFromCount) OpenGoods();
}
