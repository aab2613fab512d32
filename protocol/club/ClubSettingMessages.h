// A club's settings, its grade and its weekly attendance.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/Money.h"

namespace ZezGame {

// The four settings travel together and none can be marked as unchanged. To change only one, fill
// in the other three from the club as it stands, or TrophyLimit goes out as 0 and ClubRecommend as
// false.
struct ClubEditReq : Request<ProtocolId::ClubEdit, struct ClubEditRes> {
  int32_t TrophyLimit{};
  // The default is None, 0, which is neither Free, 1, nor Approval, 2, so set it before sending.
  Zez::ClubJoinCondition JoinCondition{};
  Text ClubIntroduce;
  bool ClubRecommend{};  // puts the club on the recommended list
  // A member that is missing from this list stays out of the message.
  FIELDS_AFTER(Protocol, TrophyLimit, JoinCondition, ClubIntroduce, ClubRecommend)
};

struct ClubEditRes : Response<ProtocolId::ClubEdit> {
  Ref<Zez::ClubInfo> Info;
  FIELDS_AFTER(ProtocolRes, Info)
};

// Buys the next member limit.
struct ClubUpgradeMemberReq : Request<ProtocolId::ClubUpgradeMember, struct ClubUpgradeMemberRes> {};

// Brings back the club and the money together, since a purchase touches both.
struct ClubUpgradeMemberRes : Response<ProtocolId::ClubUpgradeMember> {
  Ref<Zez::ClubInfo> Info;
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, Info, Money)
};

struct ClubNoticeEditReq : Request<ProtocolId::ClubNoticeEdit, struct ClubNoticeEditRes> {
  Text Content;
  FIELDS_AFTER(Protocol, Content)
};

// Adds nothing to ProtocolRes: Result alone tells the outcome. The notice does not come back, so a
// caller that wants to show it must keep its own Content.
struct ClubNoticeEditRes : Response<ProtocolId::ClubNoticeEdit> {};

struct ClubEditCountryReq : Request<ProtocolId::ClubEditCountry, struct ClubEditCountryRes> {
  Text Country;
  FIELDS_AFTER(Protocol, Country)
};

// Within this struct the plain name ClubInfo means the member, so the type keeps its Zez:: prefix.
struct ClubEditCountryRes : Response<ProtocolId::ClubEditCountry> {
  Ref<Zez::ClubInfo> ClubInfo;
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, ClubInfo, Money)
};

struct ClubNameChangeReq : Request<ProtocolId::ClubNameChange, struct ClubNameChangeRes> {
  Text Name;
  FIELDS_AFTER(Protocol, Name)
};

// Has the same fields as ClubEditCountryRes but cannot share its type, because the kind comes from
// the class and MessageCases demands that a request and its answer have the same one.
struct ClubNameChangeRes : Response<ProtocolId::ClubNameChange> {
  Ref<Zez::ClubInfo> ClubInfo;
  Ref<Zez::Money> Money;
  FIELDS_AFTER(ProtocolRes, ClubInfo, Money)
};

// What the player has not been shown yet.
struct ClubGradeUpCheckReq : Request<ProtocolId::ClubGradeUpCheck, struct ClubGradeUpCheckRes> {};

// The two flags are independent, so test both. Both false means there is nothing to show.
struct ClubGradeUpCheckRes : Response<ProtocolId::ClubGradeUpCheck> {
  bool GradeUp{};
  bool BoxUp{};  // the weekly attendance box has grown
  FIELDS_AFTER(ProtocolRes, GradeUp, BoxUp)
};

// Carries no day and no reward; the answer brings the week's attendance and whatever was earned.
struct ClubAttendReq : Request<ProtocolId::ClubAttend, struct ClubAttendRes> {};

struct ClubAttendRes : Response<ProtocolId::ClubAttend> {
  Ref<Zez::ClubWeeklyAttendance> WeeklyAttendance;
  Ref<Zez::RewardData> Reward;
  FIELDS_AFTER(ProtocolRes, WeeklyAttendance, Reward)
};

}  // namespace ZezGame
