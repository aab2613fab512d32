// The state and the rewards of the seven-mission event.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/modes/SuperSevenRecords.h"
#include "protocol/records/Item.h"

namespace ZezGame {

struct SuperSevenGetReq : Request<ProtocolId::SuperSevenGet, struct SuperSevenGetRes> {};

struct SuperSevenGetRes : Response<ProtocolId::SuperSevenGet> {
  List<Ref<Zez::SuperSevenInfo>> Infos;
  TimeSpan RemainTime;
  bool IsRewarded{};  // ClearReward has been taken
  Ref<Zez::Item> ClearReward;
  FIELDS_AFTER(ProtocolRes, Infos, RemainTime, IsRewarded, ClearReward)

  bool IsCleared() const;  // no mission has a step left; false when Infos is absent, true when it is empty
};

// Takes the reward of a finished step.
struct SuperSevenRewardReq : Request<ProtocolId::SuperSevenReward, struct SuperSevenRewardRes> {
  Zez::MissionType MissionType{};
  FIELDS_AFTER(Protocol, MissionType)
};

struct SuperSevenRewardRes : Response<ProtocolId::SuperSevenReward> {
  Ref<Zez::RewardData> Reward;
  Ref<Zez::SuperSevenInfo> Info;  // the mission at its next step
  FIELDS_AFTER(ProtocolRes, Reward, Info)
};

struct SuperSevenClearReq : Request<ProtocolId::SuperSevenClear, struct SuperSevenClearRes> {};

struct SuperSevenClearRes : Response<ProtocolId::SuperSevenClear> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

}  // namespace ZezGame
