// Piece of memory (Pom): a story in chapters of seven stages.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/modes/PomRecords.h"

namespace ZezGame {

struct PomInfoGetReq : Request<ProtocolId::PomInfoGet, struct PomInfoGetRes> {};

struct PomInfoGetRes : Response<ProtocolId::PomInfoGet> {
  List<Ref<PomChapter>> Chapters;  // those that the player has started
  List<Ref<Zez::PomStarReward>> StarRewards;
  int8_t TicketMax{};
  int8_t TicketCount{};
  TimeSpan RemainTime;  // until the ticket count changes
  FIELDS_AFTER(ProtocolRes, Chapters, StarRewards, TicketMax, TicketCount, RemainTime)
};

struct PomTicketInfoGetReq : Request<ProtocolId::PomTicketInfoGet, struct PomTicketInfoGetRes> {};

struct PomTicketInfoGetRes : Response<ProtocolId::PomTicketInfoGet> {
  int8_t TicketMax{};
  int8_t TicketCount{};
  TimeSpan RemainTime;
  FIELDS_AFTER(ProtocolRes, TicketMax, TicketCount, RemainTime)
};

// The opponents of a stage.
struct PomStagePlayerGetReq : Request<ProtocolId::PomStagePlayerGet, struct PomStagePlayerGetRes> {
  int32_t PomId{};
  FIELDS_AFTER(Protocol, PomId)
};

struct PomStagePlayerGetRes : Response<ProtocolId::PomStagePlayerGet> {
  List<Ref<PomPlayer>> Players;  // in batting and in pitching order
  FIELDS_AFTER(ProtocolRes, Players)
};

struct PomGameStartReq : Request<ProtocolId::PomGameStart, struct PomGameStartRes> {
  int32_t PomId{};
  FIELDS_AFTER(Protocol, PomId)
};

struct PomGameStartRes : Response<ProtocolId::PomGameStart> {
  int8_t TicketCount{};
  FIELDS_AFTER(ProtocolRes, TicketCount)
};

// Carries one of the two results.
struct PomGameClearReq : Request<ProtocolId::PomGameClear, struct PomGameClearRes> {
  Ref<PomNormalStage> NormalStage;
  Ref<PomLastStage> LastStage;
  FIELDS_AFTER(Protocol, NormalStage, LastStage)
};

struct PomGameClearRes : Response<ProtocolId::PomGameClear> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

struct PomStarRewardGetReq : Request<ProtocolId::PomStarRewardGet, struct PomStarRewardGetRes> {
  int32_t PomBasicId{};
  int32_t Index{};  // into the chapter's IsStarRewarded
  FIELDS_AFTER(Protocol, PomBasicId, Index)
};

struct PomStarRewardGetRes : Response<ProtocolId::PomStarRewardGet> {
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, Reward)
};

}  // namespace ZezGame
