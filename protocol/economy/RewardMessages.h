// Rewards of stadiums and achievements.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/User.h"

namespace ZezGame {

// Naming the response inside the template argument also declares it, so it can be defined below
// its request.
struct StadiumRewardGetReq : Request<ProtocolId::StadiumRewardGet, struct StadiumRewardGetRes> {
  // Has the width of StadiumReward::StadiumBasicId. That record is due once CurrentCount reaches
  // TargetCount, for example 10 of 10.
  int16_t StadiumBasicId{};
  FIELDS_AFTER(Protocol, StadiumBasicId)
};

struct StadiumRewardGetRes : Response<ProtocolId::StadiumRewardGet> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

// Sends no fields of its own; the answer is a list, not one chosen achievement.
struct AchievementInfoGetReq : Request<ProtocolId::AchievementInfoGet, struct AchievementInfoGetRes> {};

struct AchievementInfoGetRes : Response<ProtocolId::AchievementInfoGet> {
  List<Ref<Zez::Achievement>> Achievements;
  FIELDS_AFTER(ProtocolRes, Achievements)
};

struct AchievementRewardGetReq : Request<ProtocolId::AchievementRewardGet, struct AchievementRewardGetRes> {
  Zez::AchievementType AchievementType{};
  FIELDS_AFTER(Protocol, AchievementType)
};

// Brings back the one claimed achievement, so its entry can be updated without asking for the
// whole list again.
struct AchievementRewardGetRes : Response<ProtocolId::AchievementRewardGet> {
  Ref<Zez::RewardData> RewardData;
  Ref<Zez::Achievement> Achievement;  // after the claim
  FIELDS_AFTER(ProtocolRes, RewardData, Achievement)
};

}  // namespace ZezGame
