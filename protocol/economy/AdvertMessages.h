// The day's series of adverts.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"

namespace ZezGame {

struct AdCheckReq : Request<ProtocolId::AdCheck, struct AdCheckRes> {};

struct AdCheckRes : Response<ProtocolId::AdCheck> {
  int8_t AdNumber{};  // the next one, from 1
  bool IsEvent{};
  Zez::UserClass ClassId{};  // the rewards were made for this class
  TimeSpan RemainTime;       // until the series starts over
  List<Ref<Zez::AdReward>> Rewards;
  FIELDS_AFTER(ProtocolRes, AdNumber, IsEvent, ClassId, RemainTime, Rewards)
};

// Repeats what the client knows of the series, so that the server can tell when it is stale.
struct AdRewardGetReq : Request<ProtocolId::AdRewardGet, struct AdRewardGetRes> {
  bool IsEvent{};
  int8_t AdNumber{};
  Zez::UserClass ClassId{};
  FIELDS_AFTER(Protocol, IsEvent, AdNumber, ClassId)
};

struct AdRewardGetRes : Response<ProtocolId::AdRewardGet> {
  bool IsMatched{};  // when false, nothing was granted
  Ref<Zez::RewardData> Reward;
  TimeSpan RemainTime;
  FIELDS_AFTER(ProtocolRes, IsMatched, Reward, RemainTime)
};

}  // namespace ZezGame
