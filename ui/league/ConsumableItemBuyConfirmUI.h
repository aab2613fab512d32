// Asks once more, and buys a match item. It closes when the prices change.
#pragma once

#include "core/ui/TapGuard.h"
#include "engine/scene/Screen.h"

class ConsumableItemGoodsUI;
class Label;
class RemainTime;

namespace Zez {
struct ConsumableGoodsInfo;
struct ConsumableItemSaleInfo;
}  // namespace Zez

namespace ZezGame {
struct ConsumableItemBuyRes;
}

class ConsumableItemBuyConfirmUI : public Screen {
 public:
  // The goods at that place of the sale.
  void Setting(Ref<Zez::ConsumableItemSaleInfo> sale, int place);

 private:
  void Fill(Layout& layout) override;

  Sequence Co_CloseAfter(Ref<RemainTime> left);
  void OnClickBuy();
  void RcvBuy(Ref<ZezGame::ConsumableItemBuyRes> answer);

  Ref<Label> Title;
  Ref<ConsumableItemGoodsUI> goodsUI;
  Ref<SceneObject> EventBadge;

  Ref<Zez::ConsumableGoodsInfo> goods;
  TapGuard buyGuard;  // Its button lies where that of an offer was.
};
