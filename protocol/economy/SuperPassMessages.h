// The season pass: what it offers, where the player stands, buying and collecting.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/economy/SuperPassRecords.h"
#include "protocol/records/Money.h"

namespace ZezGame {

struct SuperPassInfoGetReq : Request<ProtocolId::SuperPassInfoGet, struct SuperPassInfoGetRes> {
  Zez::Language Language{};
  FIELDS_AFTER(Protocol, Language)
};

struct SuperPassInfoGetRes : Response<ProtocolId::SuperPassInfoGet> {
  List<Ref<Zez::SuperPassBasic>> Basics;
  List<Ref<Zez::SuperPassTier>> Tiers;  // of the current pass
  List<Ref<Zez::SuperPassTask>> Tasks;
  List<Ref<Zez::SuperPassFreeReward>> FreeRewards;
  List<Ref<Zez::SuperPassReward>> SpecialRewards;
  List<Ref<Zez::SuperPassBenefit>> Benefits;
  List<Ref<Zez::SuperPassPurchase>> PurchaseDatas;
  int32_t SuperPassTierSkipCost{};  // gems for each point that the next tier lacks
  FIELDS_AFTER(ProtocolRes, Basics, Tiers, Tasks, FreeRewards, SpecialRewards, Benefits, PurchaseDatas,
               SuperPassTierSkipCost)
};

struct SuperPassStateGetReq : Request<ProtocolId::SuperPassStateGet, struct SuperPassStateGetRes> {};

struct SuperPassStateGetRes : Response<ProtocolId::SuperPassStateGet> {
  int32_t SuperPassBasicId{};  // below 1 without a pass
  int32_t CurrentTier{};
  int32_t CurrentPoint{};
  List<bool> IsRewardedFree;  // by tier; both lists may be absent or short
  List<bool> IsRewardedSpecial;
  TimeSpan RemainTime;  // of the pass, which outlasts its season
  bool IsSpecialActive{};
  TimeSpan SeasonRemainTime;
  FIELDS_AFTER(ProtocolRes, SuperPassBasicId, CurrentTier, CurrentPoint, IsRewardedFree, IsRewardedSpecial, RemainTime,
               IsSpecialActive, SeasonRemainTime)
};

struct SuperPassTierBuyReq : Request<ProtocolId::SuperPassTierBuy, struct SuperPassTierBuyRes> {
  int32_t NextTier{};
  FIELDS_AFTER(Protocol, NextTier)
};

struct SuperPassTierBuyRes : Response<ProtocolId::SuperPassTierBuy> {
  Ref<Zez::Money> Money;
  int32_t CurrentTier{};
  int32_t CurrentPoint{};
  FIELDS_AFTER(ProtocolRes, Money, CurrentTier, CurrentPoint)
};

struct SuperPassRewardGetReq : Request<ProtocolId::SuperPassRewardGet, struct SuperPassRewardGetRes> {
  int32_t Tier{};
  bool IsSpecial{};
  FIELDS_AFTER(Protocol, Tier, IsSpecial)
};

struct SuperPassRewardGetRes : Response<ProtocolId::SuperPassRewardGet> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

// Activates the special track.
struct ShopSuperPassGoodsBuyReq : Request<ProtocolId::ShopSuperPassGoodsBuy, struct ShopSuperPassGoodsBuyRes> {
  int32_t ProductId{};  // a SuperPassBasicId
  FIELDS_AFTER(Protocol, ProductId)
};

struct ShopSuperPassGoodsBuyRes : Response<ProtocolId::ShopSuperPassGoodsBuy> {};

}  // namespace ZezGame
