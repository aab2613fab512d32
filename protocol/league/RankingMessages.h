// Standings and ends of seasons. In an end check, IsEnded says that a result waits to be shown; the record, the honour
// points and the trophies replace the account's either way.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/league/RankingRecords.h"
#include "protocol/records/Item.h"
#include "protocol/records/User.h"

namespace ZezGame {

struct MyLeagueEndCheckReq : Request<ProtocolId::MyLeagueEndCheck, struct MyLeagueEndCheckRes> {};

struct MyLeagueEndCheckRes : Response<ProtocolId::MyLeagueEndCheck> {
  bool IsEnded{};
  Zez::LeagueGrade PreviousGrade{};
  Zez::LeagueGrade ResultGrade{};  // the current grade, also when nothing has ended
  int32_t ResultRank{};
  Zez::LeagueGrade MaxGrade{};  // the highest that is listed
  List<Ref<Zez::Item>> Rewards;
  Ref<Zez::UserRecord> Record;
  int32_t HonorPoint{};
  FIELDS_AFTER(ProtocolRes, IsEnded, PreviousGrade, ResultGrade, ResultRank, MaxGrade, Rewards, Record, HonorPoint)
};

struct MyLeagueRankGetReq : Request<ProtocolId::MyLeagueRankGet, struct MyLeagueRankGetRes> {};

struct MyLeagueRankGetRes : Response<ProtocolId::MyLeagueRankGet> {
  Ref<Zez::MyLeagueChannel> Channel;  // absent when the player has none
  Ref<Zez::MyLeagueRewardInfo> RewardInfo;
  List<Ref<Zez::MyLeagueRankInfo>> TopRanks;
  int32_t PromoteRank{};              // the last rank that is promoted
  int32_t DemoteRank{};               // the first that is demoted
  Ref<Zez::MyLeagueRankInfo> MyRank;  // absent until the player is ranked
  float MyRankPercent{};              // from 0 to 1
  TimeSpan RemainTime;
  Zez::PromoteType PromoteType{};
  FIELDS_AFTER(ProtocolRes, Channel, RewardInfo, TopRanks, PromoteRank, DemoteRank, MyRank, MyRankPercent, RemainTime,
               PromoteType)
};

struct GlobalRankEndCheckReq : Request<ProtocolId::GlobalRankEndCheck, struct GlobalRankEndCheckRes> {};

struct GlobalRankEndCheckRes : Response<ProtocolId::GlobalRankEndCheck> {
  bool IsEnded{};
  int32_t ResultRank{};
  int32_t GlobalPoint{};
  List<Ref<Zez::GlobalRankReward>> Rewards;  // every band; the first that fits is the player's
  Ref<Zez::UserRecord> Record;
  int32_t HonorPoint{};
  FIELDS_AFTER(ProtocolRes, IsEnded, ResultRank, GlobalPoint, Rewards, Record, HonorPoint)
};

struct GlobalRankGetReq : Request<ProtocolId::GlobalRankGet, struct GlobalRankGetRes> {};

struct GlobalRankGetRes : Response<ProtocolId::GlobalRankGet> {
  List<Ref<Zez::GlobalRankInfo>> TopRanks;
  List<Ref<Zez::GlobalRankInfo>> MyRanks;  // around the player; absent until the player is ranked
  TimeSpan RemainTime;
  int32_t MyRank{};  // below 1 when not ranked
  FIELDS_AFTER(ProtocolRes, TopRanks, MyRanks, RemainTime, MyRank)
};

struct NationalRankEndCheckReq : Request<ProtocolId::NationalRankEndCheck, struct NationalRankEndCheckRes> {};

struct NationalRankEndCheckRes : Response<ProtocolId::NationalRankEndCheck> {
  bool IsEnded{};
  int32_t ResultRank{};  // of the player's country
  List<Ref<Zez::NationalRankReward>> Rewards;
  int32_t HonorPoint{};
  int32_t Trophy{};
  int32_t TrophyNoLimit{};
  FIELDS_AFTER(ProtocolRes, IsEnded, ResultRank, Rewards, HonorPoint, Trophy, TrophyNoLimit)
};

struct NationalRankGetReq : Request<ProtocolId::NationalRankGet, struct NationalRankGetRes> {};

struct NationalRankGetRes : Response<ProtocolId::NationalRankGet> {
  List<Ref<Zez::NationalRankInfo>> NationalRanks;
  Ref<Zez::NationalRankInfo> MyNationRankInfo;  // may be absent
  TimeSpan RemainTime;
  int32_t MyRank{};  // of the player's country
  FIELDS_AFTER(ProtocolRes, NationalRanks, MyNationRankInfo, RemainTime, MyRank)
};

struct NationalUserListGetReq : Request<ProtocolId::NationalUserListGet, struct NationalUserListGetRes> {
  Text Country;
  FIELDS_AFTER(Protocol, Country)
};

struct NationalUserListGetRes : Response<ProtocolId::NationalUserListGet> {
  List<Ref<Zez::NationalUserInfo>> NationalUsers;
  FIELDS_AFTER(ProtocolRes, NationalUsers)
};

}  // namespace ZezGame
