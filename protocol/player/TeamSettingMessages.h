// Founding the team, its first key player, and the daily pick.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Team.h"

namespace ZezGame {

struct TeamSettingReq : Request<ProtocolId::TeamSetting, struct TeamSettingRes> {
  int32_t UniformBasicId{};
  int16_t StadiumBasicId{};
  Text Nickname;
  FIELDS_AFTER(Protocol, UniformBasicId, StadiumBasicId, Nickname)
};

struct TeamSettingRes : Response<ProtocolId::TeamSetting> {
  int32_t UniformBasicId{};  // also the team's logo
  int16_t StadiumBasicId{};
  Text Nickname;
  int32_t NicknameChangeCount{};
  FIELDS_AFTER(ProtocolRes, UniformBasicId, StadiumBasicId, Nickname, NicknameChangeCount)
};

struct KeyPlayerListGetReq : Request<ProtocolId::KeyPlayerListGet, struct KeyPlayerListGetRes> {};

struct KeyPlayerListGetRes : Response<ProtocolId::KeyPlayerListGet> {
  List<Ref<Zez::Item>> KeyPlayers;  // the cards on offer
  FIELDS_AFTER(ProtocolRes, KeyPlayers)
};

struct KeyPlayerSelectReq : Request<ProtocolId::KeyPlayerSelect, struct KeyPlayerSelectRes> {
  int32_t BasicId{};
  FIELDS_AFTER(Protocol, BasicId)
};

struct KeyPlayerSelectRes : Response<ProtocolId::KeyPlayerSelect> {
  Ref<Zez::Batter> Batter;  // the card granted is in one of these two
  Ref<Zez::Pitcher> Pitcher;
  int32_t TutorialStep{};
  Ref<Zez::Deck> Deck;  // the new team's line-up
  FIELDS_AFTER(ProtocolRes, Batter, Pitcher, TutorialStep, Deck)
};

// Gives one card the day's experience.
struct DailyPickSelectReq : Request<ProtocolId::DailyPickSelect, struct DailyPickSelectRes> {
  Zez::PlayerType PlayerType{};
  int32_t BasicId{};
  bool IsAd{};  // an advert was watched for the larger reward
  FIELDS_AFTER(Protocol, PlayerType, BasicId, IsAd)
};

struct DailyPickSelectRes : Response<ProtocolId::DailyPickSelect> {
  int32_t TotalPlayerCount{};  // the card's copies afterwards
  int32_t TotalXp{};
  FIELDS_AFTER(ProtocolRes, TotalPlayerCount, TotalXp)
};

}  // namespace ZezGame
