// Founding, finding, joining and leaving a club. ClubJoinAbleRemainTime is the wait before the player may join a club
// again.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/records/Money.h"

namespace ZezGame {

// The terms given here come back in the club's records: Name, Country, TrophyLimit and
// JoinCondition in ClubInfoBasic, Introduce in ClubInfo.
struct ClubCreateReq : Request<ProtocolId::ClubCreate, struct ClubCreateRes> {
  Text Name;
  Text Country;
  int32_t TrophyLimit{};
  Zez::ClubJoinCondition JoinCondition{};
  Text Introduce;
  FIELDS_AFTER(Protocol, Name, Country, TrophyLimit, JoinCondition, Introduce)
};

struct ClubCreateRes : Response<ProtocolId::ClubCreate> {
  // The id that later requests take as ClubSeq.
  int64_t ClubSeq{};
  Ref<Zez::Money> Money;
  Ref<Zez::ClubInfo> ClubInfo;
  FIELDS_AFTER(ProtocolRes, ClubSeq, Money, ClubInfo)
};

struct ClubListGetReq : Request<ProtocolId::ClubListGet, struct ClubListGetRes> {
  // Decides which of the next two members counts. For any other type both can stay absent.
  Zez::SearchType SearchType{};
  Ref<Zez::SearchDetail> SearchDetail;  // only for SearchType::SearchDetail
  Text SearchWord;                      // only for SearchType::Search
  FIELDS_AFTER(Protocol, SearchType, SearchDetail, SearchWord)
};

struct ClubListGetRes : Response<ProtocolId::ClubListGet> {
  // Summaries only. The full ClubInfo of an entry takes a ClubInfoGetReq with its Seq as ClubSeq.
  List<Ref<Zez::ClubInfoBasic>> ClubList;
  FIELDS_AFTER(ProtocolRes, ClubList)
};

struct ClubInfoGetReq : Request<ProtocolId::ClubInfoGet, struct ClubInfoGetRes> {
  int64_t ClubSeq{};
  FIELDS_AFTER(Protocol, ClubSeq)
};

struct ClubInfoGetRes : Response<ProtocolId::ClubInfoGet> {
  // Contains the summary as well, in its own ClubInfoBasic, so a caller needs no second request
  // for that.
  Ref<Zez::ClubInfo> ClubInfo;
  FIELDS_AFTER(ProtocolRes, ClubInfo)
};

// Serves both kinds of club, those that admit at once and those that decide on each request.
struct ClubRequestJoinReq : Request<ProtocolId::ClubRequestJoin, struct ClubRequestJoinRes> {
  int64_t ClubSeq{};
  bool IsApprovalClub{};
  FIELDS_AFTER(Protocol, ClubSeq, IsApprovalClub)
};

struct ClubRequestJoinRes : Response<ProtocolId::ClubRequestJoin> {
  // Its RequestJoin tells whether the request is still waiting for a decision.
  Ref<Zez::ClubInfoBasic> ClubInfoBasic;
  FIELDS_AFTER(ProtocolRes, ClubInfoBasic)
};

// Withdraws a pending request. This client does not send it.
struct ClubJoinCancelReq : Request<ProtocolId::ClubJoinCancel, struct ClubJoinCancelRes> {
  int64_t ClubSeq{};
  FIELDS_AFTER(Protocol, ClubSeq)
};

struct ClubJoinCancelRes : Response<ProtocolId::ClubJoinCancel> {};

// Is the player in a club?
struct ClubJoinCheckReq : Request<ProtocolId::ClubJoinCheck, struct ClubJoinCheckRes> {};

struct ClubJoinCheckRes : Response<ProtocolId::ClubJoinCheck> {
  // Test this before PositionType, which holds some value even when there is no club to have a
  // position in.
  Ref<Zez::ClubInfoBasic> ClubInfoBasic;  // absent without a club
  Zez::ClubPositionType PositionType{};
  // A length of time and not a date, so a caller that shows it later has to take off what has
  // passed since the response came.
  TimeSpan ClubJoinAbleRemainTime;
  bool ClubAttend{};  // the player may attend now
  FIELDS_AFTER(ProtocolRes, ClubInfoBasic, PositionType, ClubJoinAbleRemainTime, ClubAttend)
};

// Carries no ClubSeq, as the request can only concern the club that the player is in.
struct ClubLeaveReq : Request<ProtocolId::ClubLeave, struct ClubLeaveRes> {};

struct ClubLeaveRes : Response<ProtocolId::ClubLeave> {
  // The wait that begins with leaving; ClubJoinCheckRes gives what remains of it later.
  TimeSpan ClubJoinAbleRemainTime;
  FIELDS_AFTER(ProtocolRes, ClubJoinAbleRemainTime)
};

// The master dissolves the club.
struct ClubDismissReq : Request<ProtocolId::ClubDismiss, struct ClubDismissRes> {};

// Has the same member as ClubLeaveRes, since the master is without a club afterwards too.
struct ClubDismissRes : Response<ProtocolId::ClubDismiss> {
  TimeSpan ClubJoinAbleRemainTime;
  FIELDS_AFTER(ProtocolRes, ClubJoinAbleRemainTime)
};

}  // namespace ZezGame
