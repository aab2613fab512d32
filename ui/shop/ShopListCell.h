// The base of the cells in the shop's lists: price, event, sale time, limit, and the tap that opens the goods.
#pragma once

#include "engine/base/Decimal.h"
#include "engine/scene/Screen.h"
#include "protocol/core/ItemEnums.h"

class CurrencyDcUI;
class Label;
class TextWidthPosition;
struct BaseGoodsData;

class ShopListCell : public Screen {
 protected:
  void Fill(Layout& layout) override;

  // Of any catalogue record with a price.
  void SetPrice(const auto& definition) {
    SetPrice(definition.PriceBasicValue, definition.PriceValue, definition.PriceType);
  }
  void SetPrice(const Decimal& basicPrice, const Decimal& price, Zez::PriceType type);
  // The mark of an event, and the time until the sale ends.
  void SetSale(const BaseGoodsData& goods);
  // How many can still be bought, for goods with a limit.
  void SetLimit(int limit, int bought);
  void SetSoldOut(bool soldOut);

  virtual void OpenGoods() = 0;

 private:
  void OnClickUI();

  Ref<CurrencyDcUI> dcButton;
  Ref<SceneObject> soldOutObj, eventObj, timeObj, limitObj;
  Ref<Label> lb_Time, lb_Limit;
  Ref<TextWidthPosition> tp_Time;
  bool buyAbleFromCount = true;
  Running countdown;
};
