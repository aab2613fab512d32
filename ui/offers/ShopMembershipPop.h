// A membership: what it gives on each of its days and in all. Here it is bought, and each day's reward claimed.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class OfferClock;
class ShopMembershipReward;
class Template;
class Texture;
class WidgetTable;
struct MembershipGoodsData;

namespace ZezGame {
struct ShopMembershipBuyRes;
}

class ShopMembershipPop : public Screen {
 public:
  void SetPop(const Ref<MembershipGoodsData>& goods);

 private:
  // An item that comes with the purchase.
  struct DirectItem {
    void Fill(Layout& layout);

    Ref<SceneObject> holder;
    Ref<Texture> Item;
    Ref<Label> ItemName, Num;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  void UpdateUI();
  void ShowState();
  void TotalItemSet();
  void RewardSet();
  void OnClickBuy();
  void RcvShopMembershipBuy(Ref<ZezGame::ShopMembershipBuyRes> answer);

  Ref<Texture> tx_Title, tx_Back;
  Ref<CurrencyDcUI> btn_Currency;
  Ref<SceneObject> PurchaseDesc;
  Ref<OfferClock> timeObj;

  Ref<Template> totalObjRes;
  Ref<WidgetTable> totalGrid;
  bool totalItemSet = false;

  Ref<SceneObject> day15DirectRewared, day15AdObj;
  Ref<Label> lb_PassName, day15OneDay;
  std::array<DirectItem, 3> day15Direct;
  std::vector<Ref<ShopMembershipReward>> rewardList;  // From day 2 on.

  Ref<MembershipGoodsData> membershipGoods;
};
