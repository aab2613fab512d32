/*
 * Two gates in front of a purchase: a test of the buying limit and the sale's time, then a
 * pre-check through the lobby that is handed the caller's `buy`.
 */
#include "ui/shop/Purchase.h"

#include "app/lobby/LobbyController.h"
#include "core/ui/DefaultPopupUI.h"
#include "model/shop/Goods.h"
#include "tables/SysMessageTable.h"

bool Purchase::IsOffered(const BaseGoodsData& goods, const Ref<SceneObject>& popup) {
  if (!goods.BuyAbleCountCheck()) return false;
  // Only event goods whose timer has run out go on to the box. Goods without a timer count as
  // still on sale.
  if (!goods.IsEventGoods() || !goods.remainTime || !goods.remainTime->NoTime()) return true;
  CreateDefaultPopup({.title = TextOf(SysMessageType::Common_Info),
                      .text = TextOf(SysMessageType::Shop_ProductUpdate),
                      .ok = {popup, [popup] {
                               LobbyController::Instance()->UpdateShopData();
                               popup->Destroy();
                             }}});
  return false;
}

void Purchase::Check(const BaseGoodsData& goods, const Ref<SceneObject>& popup, Action<> buy) {
  LobbyController::Instance()->ShopPreCheckReq(goods, {.call = buy, .failed = {popup, [popup] { popup->Destroy(); }}});
}
