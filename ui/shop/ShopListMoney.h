// The packs of gold and of gems in the shop's list. Only those of gems have events, limits and bonuses.
#pragma once

#include "ui/shop/ShopListCell.h"

class Texture;
struct MoneyGoodsData;

class ShopListGold : public ShopListCell {
 public:
  void SetGoods(const Ref<MoneyGoodsData>& goods);

 protected:
  void Fill(Layout& layout) override;

  Ref<Label> lb_Price;  // The amount.

 private:
  void OpenGoods() override;

  Ref<Label> lb_Name;
  Ref<Texture> tx_Icon;

  Ref<MoneyGoodsData> moneyGoods;
};

class ShopListGem : public ShopListGold {
 public:
  void SetGoods(const Ref<MoneyGoodsData>& goods);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_EventPriceBefore, lb_EvnetPriceNow, lb_Bonus;
  Ref<SceneObject> bonusObj;
};
