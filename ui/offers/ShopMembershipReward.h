// A day of a membership, and a line of what it gives in all.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"

class CommonItemUI;
class Label;
class Picture;
class Texture;
struct MembershipGoodsData;

namespace Zez {
struct MembershipItem;
}

namespace ZezGame {
struct ShopMembershipRewardGetRes;
}

class ShopMembershipReward : public Screen {
 public:
  void SetItem(const Ref<MembershipGoodsData>& goods, const Ref<Zez::MembershipItem>& item);

  // Its own, or the one that the shop gives it.
  static Ref<Picture> PictureOf(const Zez::MembershipItem& item);

 private:
  void Fill(Layout& layout) override;

  void ItemClk();
  void BuyClk();
  void RequestShopMembershipRewardGet(bool isBuyOpen);
  void RcvShopMembershipRewardGet(Ref<ZezGame::ShopMembershipRewardGetRes> answer);

  Ref<Label> lb_Day, lb_ItemName, lb_ItemNum, lb_Price;
  Ref<Texture> tx_Icon;
  Ref<SceneObject> effObj, getObj, rewardedObj, passedObj;

  Ref<MembershipGoodsData> membershipGoods;
  Ref<Zez::MembershipItem> membershipItem;
};

class ShopMembershipTotalItem : public Screen {
 public:
  void SetItem(const Zez::Item& item);

 private:
  void Fill(Layout& layout) override;

  Ref<CommonItemUI> itemUI;
  Ref<Label> lb_Name, lb_Count;
};
