// One offer of a match item, with its amount and its price. Its style is ConsumableGoods.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class Label;
class Sprite;
class Texture;

namespace Zez {
struct ConsumableItemSaleInfo;
}

class ConsumableItemGoodsUI : public Screen {
 public:
  // The goods at that place of the sale.
  void Setting(Ref<Zez::ConsumableItemSaleInfo> sale, int place, bool isBuyable = true);

 private:
  void Fill(Layout& layout) override;

  void OnClickGoods();

  Ref<Sprite> itemBack;
  Ref<Texture> itemTexture;
  Ref<Label> basicCount, bonusCount;
  Ref<SceneObject> bonus;
  Ref<CurrencyDcUI> btnBuy;

  Ref<Zez::ConsumableItemSaleInfo> sales;
  int index = 0;
  bool Buyable = false;
};
