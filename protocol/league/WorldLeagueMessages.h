// Sending cards to the world league, following their season and collecting its rewards.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/league/WorldLeagueRecords.h"
#include "protocol/records/Money.h"

namespace ZezGame {

// Has no fields, as it asks about every league at once. The struct keyword inside the base's
// arguments declares the response type, which is why a request can stand before its answer.
struct WorldLeagueInfoGetReq : Request<ProtocolId::WorldLeagueInfoGet, struct WorldLeagueInfoGetRes> {};

struct WorldLeagueInfoGetRes : Response<ProtocolId::WorldLeagueInfoGet> {
  List<Ref<Zez::WorldLeagueInfo>> WorldLeagueInfos;
  FIELDS_AFTER(ProtocolRes, WorldLeagueInfos)
};

// The teams that a league offers.
struct WorldLeagueDetailInfoGetReq : Request<ProtocolId::WorldLeagueDetailInfoGet, struct WorldLeagueDetailInfoGetRes> {
  int32_t WorldLeagueBasicId{};
  FIELDS_AFTER(Protocol, WorldLeagueBasicId)
};

struct WorldLeagueDetailInfoGetRes : Response<ProtocolId::WorldLeagueDetailInfoGet> {
  // Each team brings the RequiredPositions that the cards of a later dispatch must fill.
  List<Ref<Zez::WorldLeagueTeam>> Teams;
  FIELDS_AFTER(ProtocolRes, Teams)
};

// Other teams, after an advert.
struct WorldLeagueRefreshGetReq : Request<ProtocolId::WorldLeagueRefreshGet, struct WorldLeagueRefreshGetRes> {
  int32_t WorldLeagueBasicId{};
  FIELDS_AFTER(Protocol, WorldLeagueBasicId)
};

struct WorldLeagueRefreshGetRes : Response<ProtocolId::WorldLeagueRefreshGet> {
  // The same record as in the detail answer, so both lists can be handled alike.
  List<Ref<Zez::WorldLeagueTeam>> Teams;
  FIELDS_AFTER(ProtocolRes, Teams)
};

// Names the team and not its league, whereas cancelling, following and completing name the league.
struct WorldLeagueDispatchReq : Request<ProtocolId::WorldLeagueDispatch, struct WorldLeagueDispatchRes> {
  int32_t WorldLeagueTeamId{};
  // Basic ids of the player's cards, which must fill the team's RequiredPositions.
  List<int32_t> PlayerBasicIds;
  FIELDS_AFTER(Protocol, WorldLeagueTeamId, PlayerBasicIds)
};

// Adds nothing to the common response. The new state, the remaining time and the cards sent are
// found in WorldLeagueInfo, which WorldLeagueInfoGet returns.
struct WorldLeagueDispatchRes : Response<ProtocolId::WorldLeagueDispatch> {};

// A shorter dispatch, after an advert.
struct WorldLeagueDispatchAdReq : Request<ProtocolId::WorldLeagueDispatchAd, struct WorldLeagueDispatchAdRes> {
  int32_t WorldLeagueTeamId{};
  List<int32_t> PlayerBasicIds;
  // The same fields as the plain dispatch, so the protocol id alone tells the two apart. A field
  // added to one probably belongs in the other.
  FIELDS_AFTER(Protocol, WorldLeagueTeamId, PlayerBasicIds)
};

struct WorldLeagueDispatchAdRes : Response<ProtocolId::WorldLeagueDispatchAd> {};

// The league's id is enough, because WorldLeagueInfo holds a single DispatchTeamId for each
// league.
struct WorldLeagueDispatchCancelReq
    : Request<ProtocolId::WorldLeagueDispatchCancel, struct WorldLeagueDispatchCancelRes> {
  int32_t WorldLeagueBasicId{};
  FIELDS_AFTER(Protocol, WorldLeagueBasicId)
};

struct WorldLeagueDispatchCancelRes : Response<ProtocolId::WorldLeagueDispatchCancel> {};

struct WorldLeagueProcessingReq : Request<ProtocolId::WorldLeagueProcessing, struct WorldLeagueProcessingRes> {
  int32_t WorldLeagueBasicId{};
  FIELDS_AFTER(Protocol, WorldLeagueBasicId)
};

struct WorldLeagueProcessingRes : Response<ProtocolId::WorldLeagueProcessing> {
  // Standings so far, with wins, draws and losses but no rewards; those come with
  // WorldLeagueCompleteRes.
  Ref<Zez::WorldLeagueProcessingInfo> ProcessingInfo;
  FIELDS_AFTER(ProtocolRes, ProcessingInfo)
};

// Ends the wait, for gems.
struct WorldLeagueImmediateCommitReq
    : Request<ProtocolId::WorldLeagueImmediateCommit, struct WorldLeagueImmediateCommitRes> {
  int32_t WorldLeagueBasicId{};
  FIELDS_AFTER(Protocol, WorldLeagueBasicId)
};

struct WorldLeagueImmediateCommitRes : Response<ProtocolId::WorldLeagueImmediateCommit> {
  // Carries money but no rewards, so ending the wait does not replace WorldLeagueCompleteReq.
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, Money)
};

struct WorldLeagueCompleteReq : Request<ProtocolId::WorldLeagueComplete, struct WorldLeagueCompleteRes> {
  int32_t WorldLeagueBasicId{};
  FIELDS_AFTER(Protocol, WorldLeagueBasicId)
};

struct WorldLeagueCompleteRes : Response<ProtocolId::WorldLeagueComplete> {
  Ref<Zez::RewardData> Reward;  // everything granted
  // Needed to find the player's line in the results: with 12 here, it is the one whose TeamId is
  // 12. IsMyTeam cannot serve for that on arrival, as it is not among that record's FIELDS.
  int32_t WorldLeagueTeamId{};  // the player's team
  List<Ref<Zez::WorldLeagueTeamResult>> WorldLeagueTeamResults;
  List<Ref<Zez::WorldLeagueAwardPlayer>> AwardPlayers;
  // An entry may be present without having been earned, so check its Success before showing it as
  // won. Reward above is what was really granted.
  Map<Zez::WorldLeagueRewardType, Ref<Zez::WorldLeagueResultReward>> WorldLeagueRewards;
  FIELDS_AFTER(ProtocolRes, Reward, WorldLeagueTeamId, WorldLeagueTeamResults, AwardPlayers, WorldLeagueRewards)
};

}  // namespace ZezGame
