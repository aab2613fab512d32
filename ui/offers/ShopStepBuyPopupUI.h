// A step of the ladder, or a bonus, with its contents. It can be bought once it is open.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/offers/ShopStepItemUI.h"

class PackageContentsUI;

namespace ZezGame {
struct ShopStepPackageBuyRes;
}

class ShopStepBuyPopupUI : public Screen {
 public:
  void Setting(const Ref<Zez::StepPackageGoods>& shown);

 private:
  void Fill(Layout& layout) override;

  void OnClickItemIcon(int index);
  void OnClickBuy();
  void RequestStepPackageBuy();
  void RcvStepPackageBuy(Ref<ZezGame::ShopStepPackageBuyRes> answer);

  Ref<Label> lb_Name, LockLabel;
  Ref<Texture> tx_ItemIcon;
  Ref<Sprite> sp_Back;
  Ref<PackageContentsUI> contents;
  Ref<SceneObject> Lock;
  StepPriceUI price;

  Ref<Zez::StepPackageGoods> goods;
  bool locked = false;
};
