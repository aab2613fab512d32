/*
 * Offers a free gift for watching an advert, and counts down to the next one once it is taken.
 * `money`, set by the layout, chooses between two parallel sets of gift, flag, timer, advert and
 * request. A click leads from ShowAd to a request, and the answer's reward goes to ShopRewards and
 * is then reported.
 */
#include "ui/shop/ShopAdReward.h"

#include "app/common/Prices.h"
#include "app/common/Reports.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Countdowns.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/shop/ShopRewards.h"

SCREEN(ShopAdReward, Screen,
  WIDGETS(lb_AdReward, lb_AdRewardCount, adLockObj, adNewObj)
  SETTINGS(money)
  EVENTS(OnClickAdReward))

bool ShopAdReward::IsTaken() const {
  const ShopData& shop = *UserData::Instance()->shopData;
  return money ? shop.AdMoneyRewarded : shop.AdRewarded;
}

void ShopAdReward::AdRewardSet() {
  const ShopData& shop = *UserData::Instance()->shopData;
  const auto& gift = money ? shop.ShopInfoData->AdShopFreeMoneyRewardItem : shop.ShopInfoData->AdShopFreeRewardItem;
  lb_AdRewardCount->text = ToText(gift->Count);
  adLockObj->SetActive(IsTaken());
  adNewObj->SetActive(!IsTaken());
  // Stopped before the early return: a countdown left from the last call would go on writing over
  // the label's text.
  countdown.Stop();
  if (!IsTaken()) {
    lb_AdReward->text = TextOf(SysMessageType::Common_Receive);
    return;
  }
  // When the time is up the lobby updates the shop's data, which is where IsTaken gets its flags.
  Restart(countdown, Common::Co_RemainTime(lb_AdReward, money ? shop.AdMoneyRemainTime : shop.AdRemainTime, {},
                                           {this, [] { LobbyController::Instance()->UpdateShopData(); }}));
}

void ShopAdReward::OnClickAdReward() {
  // A taken gift starts neither the advert nor the request.
  if (IsTaken()) return;
  if (money) {
    Common::ShowAd(AdMediationClient::AdType::shopadmoneyreward, {this, &ShopAdReward::RequestShopAdMoneyRewardGet});
  } else {
    Common::ShowAd(AdMediationClient::AdType::shopadreward, {this, &ShopAdReward::RequestShopAdRewardGet});
  }
}

void ShopAdReward::RequestShopAdRewardGet() {
  Quintaro2WebClient::Request(New<ZezGame::ShopAdRewardGetReq>(), true, {this, &ShopAdReward::RcvShopAdRewardGet});
}

void ShopAdReward::RequestShopAdMoneyRewardGet() {
  Quintaro2WebClient::Request(New<ZezGame::ShopAdMoneyRewardGetReq>(), true,
                              {this, &ShopAdReward::RcvShopAdMoneyRewardGet});
}

void ShopAdReward::RcvShopAdRewardGet(Ref<ZezGame::ShopAdRewardGetRes> answer) {
  ShopRewards::Receive(answer->RewardData);
  Common::ReportAdView("shop_ad");
}

void ShopAdReward::RcvShopAdMoneyRewardGet(Ref<ZezGame::ShopAdMoneyRewardGetRes> answer) {
  ShopRewards::Receive(answer->RewardData);
  Common::ReportAdView("shop_ad_money");
}
