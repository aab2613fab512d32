// A new player's first days: the opening missions, the power tutorial and the welcome event.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/User.h"

namespace ZezGame {

struct OpeningMissionGetReq : Request<ProtocolId::OpeningMissionGet, struct OpeningMissionGetRes> {};

struct OpeningMissionGetRes : Response<ProtocolId::OpeningMissionGet> {
  List<Ref<Zez::OpeningMissionData>> Missions;  // in the order in which they are played
  FIELDS_AFTER(ProtocolRes, Missions)
};

struct OpeningMissionClearReq : Request<ProtocolId::OpeningMissionClear, struct OpeningMissionClearRes> {
  int32_t MissionId{};
  FIELDS_AFTER(Protocol, MissionId)
};

struct OpeningMissionClearRes : Response<ProtocolId::OpeningMissionClear> {};

struct OpeningMissionRewardReq : Request<ProtocolId::OpeningMissionReward, struct OpeningMissionRewardRes> {
  int32_t MissionId{};
  FIELDS_AFTER(Protocol, MissionId)
};

struct OpeningMissionRewardRes : Response<ProtocolId::OpeningMissionReward> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

// Notes that the video has been shown.
struct PowerTutorialViewReq : Request<ProtocolId::PowerTutorialView, struct PowerTutorialViewRes> {};

struct PowerTutorialViewRes : Response<ProtocolId::PowerTutorialView> {};

// Takes the reward for finishing all of the welcome event.
struct WelcomeClearGetReq : Request<ProtocolId::WelcomeClearGet, struct WelcomeClearGetRes> {};

struct WelcomeClearGetRes : Response<ProtocolId::WelcomeClearGet> {
  Ref<Zez::RewardData> RewardData;  // may be absent
  FIELDS_AFTER(ProtocolRes, RewardData)
};

}  // namespace ZezGame
