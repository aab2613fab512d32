/*
 * Lists the day's deals with the time left until they change, and lets the player renew them
 * early. ShowResetButton and OnClickReset read the same AdReset flag and counts, so the button's
 * look and its effect agree: first an advert, then gems up to a limit. Either way ends in one
 * request, whose answer replaces the deals and notifies the lobby.
 */
#include "ui/shop/ShopCategoryDailyDeal.h"

#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/shop/ShopListDailyDeal.h"

SCREEN(ShopCategoryDailyDeal, OfferShelf,
  WIDGETS(soldOutObj, lb_Time, lb_Reset, lb_ResetCost, adReset, costReset, adResetDim)
  OPTIONAL(tp_Time, tp_ResetCost)
  EVENTS(OnClickReset))

void ShopCategoryDailyDeal::UpdateUI(bool initPos) {
  const ShopData& shop = *UserData::Instance()->shopData;
  // Without the deals' info there is nothing for ShowResetButton to read, so the tab is left as it
  // was.
  if (!shop.shopDailyDealInfo) return;
  ShowOffers(dailyList, shop.dailyDealGoods, &ShopListDailyDeal::SetGoods, listItem, *grid);
  soldOutObj->SetActive(shop.dailyDealGoods.empty());
  // Six deals stand still, and a seventh makes the list scroll.
  SetScrolling(shop.dailyDealGoods.Count() > 6, initPos);
  Restart(countdown, Common::Co_RemainTime(lb_Time, shop.DailyDealRemainTime, tp_Time, SysMessageType::Shop_ResetTime,
                                           {this, [] { LobbyController::Instance()->UpdateShopData(); }}));
  ShowResetButton();
}

void ShopCategoryDailyDeal::ShowResetButton() {
  const Zez::ShopDailyDealInfo& info = *UserData::Instance()->shopData->shopDailyDealInfo;
  adReset->SetActive(!info.AdReset);
  costReset->SetActive(info.AdReset);
  // The cover belongs to the gem form alone: with MaxResetCount 3, counts 0 to 2 leave the button
  // open and 3 covers it.
  adResetDim->SetActive(info.AdReset && info.CurrentResetCount >= info.MaxResetCount);
  if (!info.AdReset) return;
  lb_Reset->text = Format("{0}({1}/{2})", TextOf(SysMessageType::Shop_DailyDeal_Reset_Eme), info.CurrentResetCount,
                          info.MaxResetCount);
  lb_ResetCost->text = ToText(info.ResetCost);
  if (tp_ResetCost) tp_ResetCost->Set();
}

void ShopCategoryDailyDeal::OnClickReset() {
  AudioManager::Instance()->PlayUINormalClk();
  const Zez::ShopDailyDealInfo& info = *UserData::Instance()->shopData->shopDailyDealInfo;
  if (!info.AdReset) {
    return Common::ShowAd(AdMediationClient::AdType::shopdailyreset, {this, &ShopCategoryDailyDeal::ResetCall});
  }
  // The same limit as the cover's, tested before the price, so that no request goes out once it is
  // reached.
  if (info.CurrentResetCount >= info.MaxResetCount) return;
  if (Common::CheckPrice(Zez::PriceType::Gem, info.ResetCost)) RequestShopDailyDealReset();
}

void ShopCategoryDailyDeal::RequestShopDailyDealReset() {
  Quintaro2WebClient::Request(New<ZezGame::ShopDailyDealResetReq>(), true,
                              {this, &ShopCategoryDailyDeal::RcvShopDailyDealReset});
}

void ShopCategoryDailyDeal::RcvShopDailyDealReset(Ref<ZezGame::ShopDailyDealResetRes> answer) {
  UserData::Instance()->money->UpdateMoney(answer->Money);
  UserData::Instance()->shopData->SetDailyDealGoods(answer->ShopDailyDealInfo);
  // Last, so that whoever hears it reads the new money and deals.
  NotifyLobby(&LobbyController::shopUpdate);
}
