// Consumables: items that sit in slots and are used up play by play.
#pragma once

#include "engine/base/Decimal.h"
#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/ItemEnums.h"

namespace Zez {

struct ConsumableGoodsInfo {
  int32_t GoodsId{};
  int32_t BasicId{};  // the consumable
  Zez::PriceType PriceType{};
  Decimal PriceBasicValue;  // before the discount
  Decimal PriceValue;
  int32_t ItemBasicValue{};
  int32_t ItemAddValue{};  // the bonus
  int32_t ItemValue{};     // the count granted
  Text Unnamed8;
  Text Unnamed9;
  Text Unnamed10;
  FIELDS(GoodsId, BasicId, PriceType, PriceBasicValue, PriceValue, ItemBasicValue, ItemAddValue, ItemValue, Unnamed8,
         Unnamed9, Unnamed10)
};

// The goods of one consumable.
struct ConsumableItemSaleInfo {
  bool EventBadge{};
  List<Ref<ConsumableGoodsInfo>> GoodsInfos;
  FIELDS(EventBadge, GoodsInfos)
};

struct ConsumableItemSlot {
  int32_t Slot{};
  int32_t BasicId{};
  TimeSpan RemainTime;  // of unlimited use; zero or less for none
  FIELDS(Slot, BasicId, RemainTime)
};

}  // namespace Zez
