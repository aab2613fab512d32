// The trophy road.
#pragma once

#include "engine/base/Decimal.h"
#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/Item.h"

namespace ZezGame {

// One step of the trophy road.
struct TrophyRewardInfo {
  int32_t TrophyCount{};  // the best trophy count that opens it
  Zez::UserClass ClassId{};
  Ref<Zez::Item> Item;  // the free reward
  int8_t CardKind{};
  bool Rewarded{};
  bool Purchased{};
  Ref<Zez::Item> SalesItem;  // absent, or of type None, when the step sells nothing
  Zez::PriceType PriceType{};
  Decimal PriceValue;
  FIELDS(TrophyCount, ClassId, Item, CardKind, Rewarded, Purchased, SalesItem, PriceType, PriceValue)
};

struct TrophyRewardInfosGetReq : Request<ProtocolId::TrophyRewardInfosGet, struct TrophyRewardInfosGetRes> {};

struct TrophyRewardInfosGetRes : Response<ProtocolId::TrophyRewardInfosGet> {
  int32_t BestTrophy{};
  List<Ref<TrophyRewardInfo>> TrophyRewardInfos;
  FIELDS_AFTER(ProtocolRes, BestTrophy, TrophyRewardInfos)
};

struct TrophyRewardGetReq : Request<ProtocolId::TrophyRewardGet, struct TrophyRewardGetRes> {
  int32_t Trophy{};  // the step's TrophyCount
  FIELDS_AFTER(Protocol, Trophy)
};

struct TrophyRewardGetRes : Response<ProtocolId::TrophyRewardGet> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

struct TrophyRewardBuyReq : Request<ProtocolId::TrophyRewardBuy, struct TrophyRewardBuyRes> {
  int32_t TrophyCount{};
  FIELDS_AFTER(Protocol, TrophyCount)
};

struct TrophyRewardBuyRes : Response<ProtocolId::TrophyRewardBuy> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

}  // namespace ZezGame
