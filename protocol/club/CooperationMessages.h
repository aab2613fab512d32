// Club cooperation: the event, its ranking, and entering and reporting a match.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "protocol/club/CooperationRecords.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Money.h"
#include "protocol/records/PlayerStatus.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"

namespace ZezGame {

struct ClubCooperationInfoReq : Request<ProtocolId::ClubCooperationInfo, struct ClubCooperationInfoRes> {};

// The info may hand over a CooperationReward, so check for one on each answer and not only on the
// first.
struct ClubCooperationInfoRes : Response<ProtocolId::ClubCooperationInfo> {
  Ref<Zez::ClubCooperationInfo> ClubCooperationInfo;
  FIELDS_AFTER(ProtocolRes, ClubCooperationInfo)
};

struct ClubCooperationRankReq : Request<ProtocolId::ClubCooperationRank, struct ClubCooperationRankRes> {
  // Starts as false, so a request for the current ranking has to set it.
  bool IsCurrent{};
  FIELDS_AFTER(Protocol, IsCurrent)
};

struct ClubCooperationRankRes : Response<ProtocolId::ClubCooperationRank> {
  List<Ref<Zez::ClubCooperationRank>> TopRanks;
  List<Ref<Zez::ClubCooperationRank>> MyRanks;  // around the player's club
  // RankingRange is an upper bound, so a club takes the entry with the smallest range that is not
  // below its rank. With ranges 1, 3 and 10, rank 2 falls under 3 and rank 4 under 10.
  List<Ref<Zez::ClubCooperationRankRewardInfo>> Rewards;
  FIELDS_AFTER(ProtocolRes, TopRanks, MyRanks, Rewards)
};

struct ClubCooperationRecordReq : Request<ProtocolId::ClubCooperationRecord, struct ClubCooperationRecordRes> {};

struct ClubCooperationRecordRes : Response<ProtocolId::ClubCooperationRecord> {
  List<Ref<Zez::ClubCooperationRecord>> Records;
  FIELDS_AFTER(ProtocolRes, Records)
};

// Keep both values until the match is over: ClubCooperationEndResultReq has to repeat them, and
// the answer to this request does not give them back.
struct ClubCooperationEnterReq : Request<ProtocolId::ClubCooperationEnter, struct ClubCooperationEnterRes> {
  bool IsChance{};
  int32_t TeamId{};
  FIELDS_AFTER(Protocol, IsChance, TeamId)
};

// CooperationResult starts as None, so an answer that was never filled in does not start a match.
// Finish and ChanceUsed do not start one either.
struct ClubCooperationEnterRes : Response<ProtocolId::ClubCooperationEnter> {
  Ref<Zez::UserSlimInfo> HomeTeam;
  Ref<Zez::UserSlimInfo> AwayTeam;
  Ref<Zez::BattleStatusOption> BattleStatusOption;
  Zez::ClubCooperationResult CooperationResult{};  // the match starts only on Success, whatever Result says
  FIELDS_AFTER(ProtocolRes, HomeTeam, AwayTeam, BattleStatusOption, CooperationResult)
};

struct ClubCooperationEndResultReq : Request<ProtocolId::ClubCooperationEndResult, struct ClubCooperationEndResultRes> {
  int32_t TeamId{};
  // If a rule makes 10 the maximum, a match that ends 12 to 3 is reported as 10 to 3.
  int32_t MyScore{};  // both scores stop at the event's maximum
  int32_t OtherScore{};
  bool IsChance{};
  // A pitcher who takes the mound twice has two entries, so add them up to get his total.
  List<Ref<Zez::PitcherPitchingCount>> PitchingCounts;  // one for each time that a pitcher took the mound
  FIELDS_AFTER(Protocol, TeamId, MyScore, OtherScore, IsChance, PitchingCounts)
};

struct ClubCooperationEndResultRes : Response<ProtocolId::ClubCooperationEndResult> {
  Ref<Zez::ClubCooperationTeam> Team;
  // Do not apply ChanceMultiple again: with a multiplier of 3, a match worth 10 points arrives as
  // 30, and a second multiplication would show 90.
  int32_t ScorePoint{};  // both include the multiplier of a chance match
  int32_t WinPoint{};
  int32_t CurrentPitcherIndex{};
  List<Ref<Zez::PitcherPitchingCount>> PitchingCounts;
  int32_t MyRewardGold{};
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, Team, ScorePoint, WinPoint, CurrentPitcherIndex, PitchingCounts, MyRewardGold, Money)
};

}  // namespace ZezGame
