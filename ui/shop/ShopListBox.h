// A box in the shop's list.
#pragma once

#include "ui/shop/ShopListCell.h"

class Texture;
struct BoxGoodsData;

class ShopListBox : public ShopListCell {
 public:
  void SetGoods(const Ref<BoxGoodsData>& goods);

 private:
  void Fill(Layout& layout) override;
  void OpenGoods() override;

  Ref<Label> lb_Name, lb_Tip;
  Ref<Texture> tx_Icon, tx_TipIcon;
  Ref<TextWidthPosition> tp_Tip;
  float tipWithIcon = 15;  // Where the hint stands beside a picture. Without one it stands in the middle.
  float tipWidth = 272, tipWidthWithIcon = 160;

  Ref<BoxGoodsData> boxGoods;
};
