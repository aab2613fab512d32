/*
 * Fills the shelf with the account's memberships, then waits until their common time has run out
 * and has the lobby update the shop's data.
 */
#include "ui/offers/ShopCategoryMembership.h"

#include "app/lobby/LobbyController.h"
#include "core/common/Countdowns.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "ui/offers/ShopListMembership.h"

KNOWN_TO_LAYOUTS(ShopCategoryMembership)

void ShopCategoryMembership::UpdateUI(bool initPos) {
  constexpr int OffersInView = 2;
  const auto& goods = UserData::Instance()->shopData->membershipGoods;
  ShowOffers(membershipList, goods, &ShopListMembership::SetGoodsListItem, listItem, *grid);
  SetScrolling(goods.Count() > OffersInView, initPos);
  // Restarted with each update, so that a single wait runs and follows the latest time.
  Restart(timeSequence, Co_NextDay());
}

Sequence ShopCategoryMembership::Co_NextDay() {
  co_await Common::Co_RunOut(UserData::Instance()->shopData->MembershipRemainTime);
  LobbyController::Instance()->UpdateShopData();
}
