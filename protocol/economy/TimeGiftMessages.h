// Reading and taking the time gift.
#pragma once

#include "engine/base/Ref.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/economy/TimeGiftRecords.h"

namespace ZezGame {

struct TimeGiftGetReq : Request<ProtocolId::TimeGiftGet, struct TimeGiftGetRes> {};

struct TimeGiftGetRes : Response<ProtocolId::TimeGiftGet> {
  Ref<Zez::TimeGiftData> TimeGiftData;  // absent when there is none
  FIELDS_AFTER(ProtocolRes, TimeGiftData)
};

struct TimeGiftRewardGetReq : Request<ProtocolId::TimeGiftRewardGet, struct TimeGiftRewardGetRes> {};

struct TimeGiftRewardGetRes : Response<ProtocolId::TimeGiftRewardGet> {
  int32_t TimeGiftId{};  // the gift that the server picked
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, TimeGiftId, Reward)
};

}  // namespace ZezGame
