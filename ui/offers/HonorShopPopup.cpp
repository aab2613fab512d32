/*
 * Shows the balance and the goods, read afresh from the account at creation and whenever
 * honorShopUpdate fires while the popup is shown.
 */
#include "ui/offers/HonorShopPopup.h"

#include "app/lobby/LobbyController.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/shop/HonorShopData.h"
#include "ui/offers/HonorShopGoods.h"
#include "ui/offers/OfferCells.h"

SCREEN(HonorShopPopup, Screen, WIDGETS(grid, lb_HonorPoint, goodsObj))
SCREEN_PATH(HonorShopPopup, "UI/Prefabs/offers/HonorShopPopup")

void HonorShopPopup::OnCreate() {
  WhileShown(&LobbyController::honorShopUpdate, &HonorShopPopup::UpdateUI);
  UpdateUI();
}

void HonorShopPopup::UpdateUI() {
  const Ref<UserData> user = UserData::Instance();
  lb_HonorPoint->text = ToText(user->HonorPoint);
  // The cells in goodsUIList are used again, so SetGoods must overwrite whatever an earlier offer
  // left in them.
  ShowOffers(goodsUIList, user->honorShopData->HonorGoodsList, &HonorShopGoods::SetGoods, goodsObj, *grid);
}
