// A membership on the shop's shelf: its price, or what it has for today.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class OfferClock;
class ShopStampUI;
class Texture;
struct MembershipGoodsData;

class ShopListMembership : public Screen {
 public:
  void SetGoodsListItem(const Ref<MembershipGoodsData>& goods);

 private:
  void Fill(Layout& layout) override;

  void OnClickUI();

  Ref<ShopStampUI> stamp;
  Ref<Texture> tx_Icon;
  Ref<CurrencyDcUI> dcButton;
  Ref<SceneObject> rewardButton, rcvObj;
  Ref<OfferClock> timeObj;

  Ref<MembershipGoodsData> membershipGoods;
};
