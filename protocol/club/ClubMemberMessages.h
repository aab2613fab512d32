// Members, applicants, the board and its alarms.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/club/ClubMemberRecords.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

// Naming the response with struct inside the template argument also declares it, so the request
// can stand before its response. Both carry the same ProtocolId.
struct ClubMemberListGetReq : Request<ProtocolId::ClubMemberListGet, struct ClubMemberListGetRes> {
  int64_t ClubSeq{};
  FIELDS_AFTER(Protocol, ClubSeq)
};

struct ClubMemberListGetRes : Response<ProtocolId::ClubMemberListGet> {
  List<Ref<Zez::ClubMember>> Members;
  FIELDS_AFTER(ProtocolRes, Members)
};

// One step up or down.
struct ClubMemberChangePositionReq : Request<ProtocolId::ClubMemberChangePosition, struct ClubMemberChangePositionRes> {
  // The member to be moved, not the sender.
  int64_t Suid{};
  Zez::ClubPositionType CurrentPosition{};
  Zez::ClubPositionType NextPosition{};
  FIELDS_AFTER(Protocol, Suid, CurrentPosition, NextPosition)
};

struct ClubMemberChangePositionRes : Response<ProtocolId::ClubMemberChangePosition> {
  // ClubInfo holds the same two counts, so a caller can renew them there without fetching the club
  // again.
  int32_t ManagerCount{};
  int32_t AceCount{};
  FIELDS_AFTER(ProtocolRes, ManagerCount, AceCount)
};

struct ClubMemberRemoveReq : Request<ProtocolId::ClubMemberRemove, struct ClubMemberRemoveRes> {
  int64_t Suid{};
  FIELDS_AFTER(Protocol, Suid)
};

// Brings no new member list, so a caller that shows one has to change it itself or fetch it again.
struct ClubMemberRemoveRes : Response<ProtocolId::ClubMemberRemove> {};

struct ClubApplicantListGetReq : Request<ProtocolId::ClubApplicantListGet, struct ClubApplicantListGetRes> {
  int64_t ClubSeq{};
  FIELDS_AFTER(Protocol, ClubSeq)
};

struct ClubApplicantListGetRes : Response<ProtocolId::ClubApplicantListGet> {
  // One entry for each applicant; its Suid is what ClubApplicantApprovalReq takes.
  List<Ref<Zez::ClubApplicant>> ApplicantList;
  FIELDS_AFTER(ProtocolRes, ApplicantList)
};

struct ClubApplicantApprovalReq : Request<ProtocolId::ClubApplicantApproval, struct ClubApplicantApprovalRes> {
  int64_t Suid{};
  // False is also the default, so a request in which this was never set is a rejection.
  bool Approval{};  // false rejects the applicant
  FIELDS_AFTER(Protocol, Suid, Approval)
};

struct ClubApplicantApprovalRes : Response<ProtocolId::ClubApplicantApproval> {};

// Both lists have their newest entry last.
struct ClubBoardGetReq : Request<ProtocolId::ClubBoardGet, struct ClubBoardGetRes> {
  int64_t ClubSeq{};
  FIELDS_AFTER(Protocol, ClubSeq)
};

struct ClubBoardGetRes : Response<ProtocolId::ClubBoardGet> {
  // News entries have no id, unlike posts, so ClubBoardRemoveReq cannot name one.
  List<Ref<Zez::ClubNews>> ClubNewsList;
  List<Ref<Zez::ClubBoard>> ClubBoardList;
  Text Notice;
  FIELDS_AFTER(ProtocolRes, ClubNewsList, ClubBoardList, Notice)
};

struct ClubBoardRegisterReq : Request<ProtocolId::ClubBoardRegister, struct ClubBoardRegisterRes> {
  // Only the text is sent; the author and the id come back with the response.
  Text Content;
  FIELDS_AFTER(Protocol, Content)
};

struct ClubBoardRegisterRes : Response<ProtocolId::ClubBoardRegister> {
  // The finished post with its Id. It belongs at the end of ClubBoardList, where the newest entry
  // stands.
  Ref<Zez::ClubBoard> ClubBoard;
  FIELDS_AFTER(ProtocolRes, ClubBoard)
};

struct ClubBoardRemoveReq : Request<ProtocolId::ClubBoardRemove, struct ClubBoardRemoveRes> {
  // The Id of a ClubBoard, not the Suid of its author.
  int64_t BoardId{};
  FIELDS_AFTER(Protocol, BoardId)
};

struct ClubBoardRemoveRes : Response<ProtocolId::ClubBoardRemove> {};

struct ClubAlarmDataGetReq : Request<ProtocolId::ClubAlarmDataGet, struct ClubAlarmDataGetRes> {};

struct ClubAlarmDataGetRes : Response<ProtocolId::ClubAlarmDataGet> {
  // Has to be tested before one of its flags is read.
  Ref<Zez::ClubAlarmData> AlarmData;  // absent means that nothing is new
  FIELDS_AFTER(ProtocolRes, AlarmData)
};

}  // namespace ZezGame
