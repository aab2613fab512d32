// A package on the shop's shelf, or the one of the day.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class OfferClock;
class ShopStampUI;
class Sprite;
class Texture;
struct PackageGoodsData;

class ShopListPack_Special : public Screen {
 public:
  void SetGoodsListItem(const Ref<PackageGoodsData>& goods);
  void SetGoodsLeftTap(const Ref<PackageGoodsData>& goods);

 private:
  void Fill(Layout& layout) override;

  void ShowOffer(const Ref<PackageGoodsData>& goods);
  void OnClickUI();
  void OnClickLeftInfo();

  Ref<Texture> tx_Icon;
  Ref<CurrencyDcUI> dcButton;
  Ref<SceneObject> renewalObj, limitObj;
  Ref<OfferClock> timeObj;
  Ref<Label> lb_Limit;

  // On the shelf. The name and the badge make room for the clock.
  Ref<ShopStampUI> stamp;
  Ref<Sprite> sp_Back;
  Vec2 nameTimePos, nameOriginPos, renewalTimePos, renewalOriginPos;

  // Of the day's package.
  Ref<Label> lb_Name;
  Ref<SceneObject> soldOutObj, leftEff;

  Ref<PackageGoodsData> packageGoods;
};
