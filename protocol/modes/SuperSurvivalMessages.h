// The state, the ranking and the end of the survival event.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/core/Protocol.h"
#include "protocol/modes/SuperSurvivalRecords.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"

namespace ZezGame {

struct SuperSurvivalInfoGetReq : Request<ProtocolId::SuperSurvivalInfoGet, struct SuperSurvivalInfoGetRes> {};

struct SuperSurvivalInfoGetRes : Response<ProtocolId::SuperSurvivalInfoGet> {
  Ref<Zez::SuperSurvivalInfo> Info;
  FIELDS_AFTER(ProtocolRes, Info)
};

// Pays to go on after a broken streak.
struct SuperSurvivalRetryReq : Request<ProtocolId::SuperSurvivalRetry, struct SuperSurvivalRetryRes> {};

struct SuperSurvivalRetryRes : Response<ProtocolId::SuperSurvivalRetry> {
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, Money)
};

struct SuperSurvivalRankGetReq : Request<ProtocolId::SuperSurvivalRankGet, struct SuperSurvivalRankGetRes> {};

struct SuperSurvivalRankGetRes : Response<ProtocolId::SuperSurvivalRankGet> {
  List<Ref<Zez::SuperSurvivalRankInfo>> TopRanks;
  Ref<Zez::SuperSurvivalRankInfo> MyRank;  // may be absent
  float MyRankPer{};                       // from 0 to 100
  List<Ref<Zez::SuperSurvivalRankReward>> Rewards;
  FIELDS_AFTER(ProtocolRes, TopRanks, MyRank, MyRankPer, Rewards)
};

struct SuperSurvivalEndCheckReq : Request<ProtocolId::SuperSurvivalEndCheck, struct SuperSurvivalEndCheckRes> {};

struct SuperSurvivalEndCheckRes : Response<ProtocolId::SuperSurvivalEndCheck> {
  bool IsEnded{};  // a result waits to be shown
  int32_t Rank{};
  int32_t ContinuousWinBest{};
  List<Ref<Zez::Item>> RewardItems;
  FIELDS_AFTER(ProtocolRes, IsEnded, Rank, ContinuousWinBest, RewardItems)
};

}  // namespace ZezGame
