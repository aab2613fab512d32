// The honour shop's catalogue, the account's goods, and buying them.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/HonorShopRecords.h"
#include "protocol/economy/RewardRecords.h"

namespace ZezGame {

// Carries the honour shop's traffic in three exchanges: the catalogue, the account's standing with
// each goods, and a purchase. HonorShopBasicId ties them together: it joins a catalogue entry to
// its contents and to its HonorGoods, and it is all that a purchase sends.
struct HonorShopInfoGetReq : Request<ProtocolId::HonorShopInfoGet, struct HonorShopInfoGetRes> {
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, Language)
};

// Three flat lists: an item finds its entry by HonorShopBasicId, and one entry may have several
// items.
struct HonorShopInfoGetRes : Response<ProtocolId::HonorShopInfoGet> {
  List<Ref<Zez::HonorShopBasic>> HonorShopBasics;
  List<Ref<Zez::HonorShopItem>> HonorShopItems;
  List<Ref<Zez::HonorShopRandomGold>> HonorShopRandomGolds;
  FIELDS_AFTER(ProtocolRes, HonorShopBasics, HonorShopItems, HonorShopRandomGolds)
};

struct HonorShopGoodsListReq : Request<ProtocolId::HonorShopGoodsList, struct HonorShopGoodsListRes> {};

struct HonorShopGoodsListRes : Response<ProtocolId::HonorShopGoodsList> {
  List<Ref<Zez::HonorGoods>> HonorGoodsList;
  FIELDS_AFTER(ProtocolRes, HonorGoodsList)
};

struct HonorGoodsBuyReq : Request<ProtocolId::HonorGoodsBuy, struct HonorGoodsBuyRes> {
  int32_t HonorShopBasicId{};
  FIELDS_AFTER(Protocol, HonorShopBasicId)
};

struct HonorGoodsBuyRes : Response<ProtocolId::HonorGoodsBuy> {
  Ref<Zez::RewardData> Reward;
  // Counts against HonorGoods::BuyLimitCount, where 0 means no limit, so a plain BuyCount >=
  // BuyLimitCount test would wrongly block unlimited goods.
  int8_t BuyCount{};
  int32_t HonorPoint{};    // the balance after the buy
  int32_t RandomGoldId{};  // the outcome drawn, when the goods is the gold draw
  FIELDS_AFTER(ProtocolRes, Reward, BuyCount, HonorPoint, RandomGoldId)
};

}  // namespace ZezGame
