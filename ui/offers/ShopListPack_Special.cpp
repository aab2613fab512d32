/*
 * Shows a package in one of two layouts: SetGoodsListItem fills a cell of the shelf,
 * SetGoodsLeftTap the package of the day. Both go through ShowOffer, which draws what they share
 * and keeps the package for a later tap. The optional widgets belong to one layout or the other,
 * so each of the two touches only its own.
 */
#include "ui/offers/ShopListPack_Special.h"

#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/shop/Goods.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CurrencyUI.h"
#include "ui/offers/OfferClock.h"
#include "ui/offers/ShopPackInfoPop.h"
#include "ui/offers/ShopStampUI.h"
#include "ui/shop/ShopDailyPackPop.h"

SCREEN(ShopListPack_Special, Screen,
  WIDGETS(tx_Icon, dcButton, renewalObj, limitObj, lb_Limit, timeObj)
  OPTIONAL(stamp, sp_Back, lb_Name, soldOutObj, leftEff)
  SETTINGS(nameTimePos, nameOriginPos, renewalTimePos, renewalOriginPos)
  EVENTS(OnClickUI, OnClickLeftInfo))

void ShopListPack_Special::SetGoodsListItem(const Ref<PackageGoodsData>& goods) {
  ShowOffer(goods);
  const Zez::PackageBasic& row = *goods->packageBasic;
  const bool hasEnd = bool(goods->remainTime);
  stamp->Setting(row.StampType, row.StampValue, goods->goods->ProductName);
  // Set for both cases, because a cell that last showed an offer with an end may now hold one
  // without.
  stamp->PlaceName(hasEnd ? nameTimePos : nameOriginPos);
  renewalObj->position = ToVec3(hasEnd ? renewalTimePos : renewalOriginPos);
  sp_Back->image = Format("BackShop{0}", row.Bg);
}

void ShopListPack_Special::SetGoodsLeftTap(const Ref<PackageGoodsData>& goods) {
  // Without a package of the day the whole object is hidden, and ShowOffer, which needs one, is
  // not reached.
  object->SetActive(bool(goods));
  if (!goods) return;
  ShowOffer(goods);
  lb_Name->text = goods->goods->ProductName;
  soldOutObj->SetActive(!goods->BuyAbleCountCheck());
  leftEff->SetActive(goods->BuyAbleCountCheck());
}

void ShopListPack_Special::ShowOffer(const Ref<PackageGoodsData>& goods) {
  packageGoods = goods;
  const Zez::PackageBasic& row = *goods->packageBasic;
  renewalObj->SetActive(row.RenewalBadge);
  tx_Icon->Load("Texture/Shop/" + row.PackageResource);
  dcButton->Setting(row.PriceValue, row.PriceValue, row.PriceType, true);
  timeObj->CountDown(goods->remainTime, SysMessageType::Shop_AvailableSale);

  const Zez::PackageGoods& offer = *goods->goods;
  // A limit of 0 hides the line. With 5 allowed and 2 bought, the text says 3.
  limitObj->SetActive(offer.BuyLimitCount > 0);
  lb_Limit->text = Format(TextOf(SysMessageType::Shop_BuyLimitCount), offer.BuyLimitCount - offer.BuyCount);
}

void ShopListPack_Special::OnClickUI() {
  AudioManager::Instance()->PlayUINormalClk();
  // One that can no longer be bought gives no more than the click's sound.
  if (!packageGoods->BuyAbleCountCheck()) return;
  // The cell can stay on the screen after its time has run out, so the time is checked at the tap
  // as well. An offer without an end has no remainTime and goes straight to the popup.
  if (packageGoods->remainTime && packageGoods->remainTime->NoTime()) {
    CreateDefaultPopup(
        {.title = TextOf(SysMessageType::Common_Info), .text = TextOf(SysMessageType::Shop_Tap_SaleTimeOver)});
    return;
  }
  Open<ShopPackInfoPop>()->SetPopup(packageGoods);
}

void ShopListPack_Special::OnClickLeftInfo() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ShopDailyPackPop>();
}
