// Situation training: one situation a day, against computer teams of rising difficulty.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/Item.h"

namespace ZezGame {

struct SituationTrainingPlayer {
  int32_t BasicId{};
  int32_t Level{};
  Zez::PositionType PositionType{};  // SP or RP for a pitcher
  int32_t SkillId1{};                // the unique skill
  int32_t SkillId2{};
  int32_t SkillId3{};
  int32_t BotStatusId{};
  FIELDS(BasicId, Level, PositionType, SkillId1, SkillId2, SkillId3, BotStatusId)
};

struct SituationTrainingTeam {
  int32_t SituationTrainingId{};
  int16_t TeamOvr{};
  int8_t Difficulty{};                         // from 1
  List<Ref<SituationTrainingPlayer>> Players;  // in batting and in pitching order
  int32_t RewardCount{};                       // of star pieces
  List<float> RewardProbabilities;             // the chance, from 0 to 1, of a piece with one star, with two, and so on
  bool IsLocked{};
  List<Ref<Zez::Item>> EtcRewards;
  FIELDS(SituationTrainingId, TeamOvr, Difficulty, Players, RewardCount, RewardProbabilities, IsLocked, EtcRewards)
};

struct SituationTrainingInfoGetReq : Request<ProtocolId::SituationTrainingInfoGet, struct SituationTrainingInfoGetRes> {
};

struct SituationTrainingInfoGetRes : Response<ProtocolId::SituationTrainingInfoGet> {
  int8_t SituationTrainingBasicId{};  // today's situation
  List<Ref<SituationTrainingTeam>> Teams;
  int8_t TicketMax{};
  int8_t TicketCount{};
  TimeSpan RefreshRemainTime;
  FIELDS_AFTER(ProtocolRes, SituationTrainingBasicId, Teams, TicketMax, TicketCount, RefreshRemainTime)
};

struct SituationTrainingStartReq : Request<ProtocolId::SituationTrainingStart, struct SituationTrainingStartRes> {
  int32_t SituationTrainingId{};
  FIELDS_AFTER(Protocol, SituationTrainingId)
};

struct SituationTrainingStartRes : Response<ProtocolId::SituationTrainingStart> {};

struct SituationTrainingEndReq : Request<ProtocolId::SituationTrainingEnd, struct SituationTrainingEndRes> {
  int32_t SituationTrainingId{};
  bool IsSuccess{};  // the situation's clear condition was met
  FIELDS_AFTER(Protocol, SituationTrainingId, IsSuccess)
};

struct SituationTrainingEndRes : Response<ProtocolId::SituationTrainingEnd> {
  Ref<Zez::RewardData> Reward;
  int8_t TicketCount{};
  FIELDS_AFTER(ProtocolRes, Reward, TicketCount)
};

}  // namespace ZezGame
