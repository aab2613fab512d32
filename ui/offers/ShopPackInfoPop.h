// A package with its contents, for sale.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class PackageContentsUI;
class ShopStampUI;
class Sprite;
class Texture;
struct PackageGoodsData;

namespace ZezGame {
struct ShopPackageGoodsBuyRes;
}

class ShopPackInfoPop : public Screen {
 public:
  void SetPopup(const Ref<PackageGoodsData>& goods);

 private:
  void Fill(Layout& layout) override;

  void OnClickItemIcon(int index);
  void OnClickButton();
  void RcvShopPackageGoodsBuy(Ref<ZezGame::ShopPackageGoodsBuyRes> answer);

  Ref<Label> lb_Name, lb_Notice;
  Ref<Texture> tx_ItemIcon;
  Ref<Sprite> sp_Back;
  Ref<CurrencyDcUI> dcButton;
  Ref<PackageContentsUI> contents;
  Ref<ShopStampUI> stamp;
  Ref<SceneObject> noticeObj;

  Ref<PackageGoodsData> packageGoods;
};
