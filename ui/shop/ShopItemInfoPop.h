// Shows and sells a pack of gold or gems, or a uniform.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class Sprite;
class Texture;
struct MoneyGoodsData;
struct UniformGoodsData;

namespace ZezGame {
struct ShopMoneyGoodsBuyRes;
struct ShopUniformGoodsBuyRes;
}  // namespace ZezGame

class ShopItemInfoPop : public Screen {
 public:
  void SetPopup(const Ref<MoneyGoodsData>& goods);
  void SetPopup(const Ref<UniformGoodsData>& goods);

 private:
  struct StatSlot {
    void Fill(Layout& layout);

    Ref<SceneObject> slot;
    Ref<Sprite> Icon;
    Ref<::Label> Label;
  };

  void Fill(Layout& layout) override;

  void ShowAs(bool uniform);
  void ShowStats(int uniformId);
  void OnClickBuy() {
    if (moneyGoods) {
      OnClickButton();
    } else {
      OnClickUniformButton();
    }
  }

  void OnClickButton();
  void RequestShopMoneyGoodsBuy();
  void RcvShopMoneyGoodsBuy(Ref<ZezGame::ShopMoneyGoodsBuyRes> answer);

  void OnClickUniformButton();
  void RequestShopUniformBuy();
  void RcvShopUniformBuy(Ref<ZezGame::ShopUniformGoodsBuyRes> answer);

  Ref<Label> lb_Name, lb_GetNumber, lb_TotalGetNumber, lb_Bonus, lb_Desc, lb_DescUniform;
  Ref<Texture> tx_ItemIcon, tx_Logo;
  Ref<SceneObject> bonusLine, bonusBadge, logoFrame, eventObj, uniformInfoObj;
  Ref<Sprite> sp_Back, Back;  // Back lies behind the stats, and is as high as their rows.
  std::vector<StatSlot> statSlots;
  Ref<CurrencyDcUI> dcButton;

  Ref<MoneyGoodsData> moneyGoods;  // One of the two.
  Ref<UniformGoodsData> uniformGoods;
};
