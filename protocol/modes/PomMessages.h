// Piece of memory (Pom): a story in chapters of seven stages.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "engine/base/Union.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"

namespace ZezGame {

// The result of a stage. Messages name the two classes below, which travel without a tag.
struct PomStage {
  virtual ~PomStage() = default;
  UNION(PomStage, "ZezGame.PomStage")

  int32_t PomId{};   // stage ids run on across chapters, so every seventh is a last stage
  List<bool> Stars;  // one for each of the three missions; the first means cleared
  FIELDS(PomId, Stars)
};

struct PomNormalStage : PomStage {};

// Also says whom the two sentences of the chapter's final article are about; 0 leaves one out.
struct PomLastStage : PomStage {
  // 1 the first to bat a run in, 2 a home-run hitter, 3 the starter, 4 the last reliever
  List<int8_t> FinalArticleTypes;
  List<int32_t> FinalArticlePlayers;  // basic ids
  FIELDS_AFTER(PomStage, FinalArticleTypes, FinalArticlePlayers)
};

struct PomChapter {
  int32_t PomBasicId{};
  List<Ref<PomNormalStage>> NormalStages;
  Ref<PomLastStage> LastStage;  // absent until it has a result
  List<bool> IsStarRewarded;    // the rewards for 7, 14 and 21 stars
  FIELDS(PomBasicId, NormalStages, LastStage, IsStarRewarded)
};

struct PomPlayer {
  int32_t BasicId{};
  Zez::PositionType PositionType{};  // SP or RP for a pitcher
  int8_t Level{};
  int32_t BotStatusId{};
  List<int32_t> Skills;  // the unique skill, then two more
  FIELDS(BasicId, PositionType, Level, BotStatusId, Skills)
};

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
