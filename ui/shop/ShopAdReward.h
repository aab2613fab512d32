// A free reward for an advert, once a day: a pack on the shop's page, gems beside the list of money.
#pragma once

#include "engine/scene/Screen.h"

class Label;

namespace ZezGame {
struct ShopAdMoneyRewardGetRes;
struct ShopAdRewardGetRes;
}  // namespace ZezGame

class ShopAdReward : public Screen {
 public:
  // Shows whether it waits, or when it comes back.
  void AdRewardSet();

 private:
  void Fill(Layout& layout) override;

  bool IsTaken() const;
  void OnClickAdReward();
  void RequestShopAdRewardGet();
  void RequestShopAdMoneyRewardGet();
  void RcvShopAdRewardGet(Ref<ZezGame::ShopAdRewardGetRes> answer);
  void RcvShopAdMoneyRewardGet(Ref<ZezGame::ShopAdMoneyRewardGetRes> answer);

  Ref<Label> lb_AdReward, lb_AdRewardCount;
  Ref<SceneObject> adLockObj, adNewObj;
  bool money = false;

  Running countdown;
};
