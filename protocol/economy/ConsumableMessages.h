// Buying and using consumables.
#pragma once

#include <optional>

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/ConsumableRecords.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"

namespace ZezGame {

struct ConsumableItemSaleInfoGetReq
    : Request<ProtocolId::ConsumableItemSaleInfoGet, struct ConsumableItemSaleInfoGetRes> {};

struct ConsumableItemSaleInfoGetRes : Response<ProtocolId::ConsumableItemSaleInfoGet> {
  std::optional<TimeSpan> NextEventStartRemainTime;  // none when no sale is planned
  std::optional<TimeSpan> CurrentEventRemainTime;    // none when no sale runs
  List<Ref<Zez::ConsumableItemSaleInfo>> ConsumableItemSaleInfos;
  List<Ref<Zez::ConsumableItemSlot>> ConsumableItemSlots;
  FIELDS_AFTER(ProtocolRes, NextEventStartRemainTime, CurrentEventRemainTime, ConsumableItemSaleInfos,
               ConsumableItemSlots)
};

struct ConsumableItemBuyReq : Request<ProtocolId::ConsumableItemBuy, struct ConsumableItemBuyRes> {
  int32_t GoodsId{};
  FIELDS_AFTER(Protocol, GoodsId)
};

struct ConsumableItemBuyRes : Response<ProtocolId::ConsumableItemBuy> {
  Ref<Zez::Item> Item;  // the stack after the buy
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, Item, Money)
};

// Reports one play of a match against the computer.
struct ConsumableItemUseReq : Request<ProtocolId::ConsumableItemUse, struct ConsumableItemUseRes> {
  List<Ref<Zez::Item>> UsedItems;
  FIELDS_AFTER(Protocol, UsedItems)
};

struct ConsumableItemUseRes : Response<ProtocolId::ConsumableItemUse> {
  List<Ref<Zez::Item>> Items;  // the stacks after the use
  FIELDS_AFTER(ProtocolRes, Items)
};

}  // namespace ZezGame
