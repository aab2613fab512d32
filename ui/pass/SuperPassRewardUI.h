// A tier of the season pass, with its free and its premium prize. The next tier can be bought.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"

class Animator;
class CommonItemUI;
class Label;

namespace ZezGame {
struct SuperPassRewardGetReq;
struct SuperPassRewardGetRes;
struct SuperPassTierBuyRes;
}  // namespace ZezGame

class SuperPassRewardUI : public Screen {
 public:
  void SetReward(int tier);

 private:
  ENUM_IN_CLASS(E_REWARDSTATE, int32_t, DEFAULT, REWARDABLE, REWARDEND, LOCK, MAX)

  struct Side {
    void Fill(Layout& layout);
    // Without a prize it is hidden.
    void Set(const Ref<Zez::Item>& prize, E_REWARDSTATE newState);

    Ref<SceneObject> itemParent, DefaultObj, OnObj, CheckObj;
    Ref<CommonItemUI> itemUI;
    Ref<Label> lb_Name, lb_Count;

    Ref<Zez::Item> item;
    E_REWARDSTATE state = E_REWARDSTATE::MAX;
  };

  void Fill(Layout& layout) override;

  void FreeRewardClk();
  void SpecialRewardClk();
  void SkipButtonClk();
  void RequestSuperPassRewardGet(bool isSpecial);
  void RcvSuperPassRewardGet(Ref<ZezGame::SuperPassRewardGetReq> request, Ref<ZezGame::SuperPassRewardGetRes> answer);
  void RequestSuperPassTierBuy();
  void RcvSuperPassTierBuy(Ref<ZezGame::SuperPassTierBuyRes> answer);

  Side free, special;
  std::vector<Ref<SceneObject>> tierObjs;  // Ahead, and reached.
  std::vector<Ref<Label>> lb_Tiers;
  Ref<SceneObject> btn_Skip, backObj, LockObj, tierEffObj;
  Ref<Label> lb_SkipValue;
  Ref<Animator> lockAni;

  int rewardTier = 0;
  int tierBuyCost = 0;
};
