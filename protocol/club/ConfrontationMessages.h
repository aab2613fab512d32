// The club confrontation. A change has been made only when Result is OK and ConfrontationResult is Ok too.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/club/ConfrontationRecords.h"
#include "protocol/core/ClubEnums.h"
#include "protocol/core/Protocol.h"

namespace ZezGame {

struct ConfrontationInfoReq : Request<ProtocolId::ConfrontationInfo, struct ConfrontationInfoRes> {};

// Info may hand over the reward for the final rank, so look at its ConfrontationRankReward on each
// answer, even when the request was sent only to refresh the screen.
struct ConfrontationInfoRes : Response<ProtocolId::ConfrontationInfo> {
  Ref<Zez::ConfrontationInfo> Info;
  FIELDS_AFTER(ProtocolRes, Info)
};

// Carries the whole line-up, not a difference. Even when one card moves, fill in the batting
// order, the defenders, both pitcher lists, the captain and CurrentPitcherIndex.
struct ConfrontationLineUpChangeReq
    : Request<ProtocolId::ConfrontationLineUpChange, struct ConfrontationLineUpChangeRes> {
  Ref<Zez::ConfrontationDeck> Deck;
  FIELDS_AFTER(Protocol, Deck)
};

// ConfrontationResult starts as None, 0, while Ok is 1, so an answer that nobody has filled in
// does not pass for a change. The deck does not come back; the caller has to keep the one it sent.
struct ConfrontationLineUpChangeRes : Response<ProtocolId::ConfrontationLineUpChange> {
  Zez::ConfrontationResult ConfrontationResult{};
  FIELDS_AFTER(ProtocolRes, ConfrontationResult)
};

struct ConfrontationUniformEquipReq
    : Request<ProtocolId::ConfrontationUniformEquip, struct ConfrontationUniformEquipRes> {
  int32_t UniformId{};
  FIELDS_AFTER(Protocol, UniformId)
};

struct ConfrontationUniformEquipRes : Response<ProtocolId::ConfrontationUniformEquip> {
  Zez::ConfrontationResult ConfrontationResult{};
  // Unlike the line-up answer, this one names what it is about, so the caller need not remember
  // the request.
  int32_t UniformId{};
  FIELDS_AFTER(ProtocolRes, ConfrontationResult, UniformId)
};

struct ConfrontationRecordReq : Request<ProtocolId::ConfrontationRecord, struct ConfrontationRecordRes> {};

struct ConfrontationRecordRes : Response<ProtocolId::ConfrontationRecord> {
  List<Ref<Zez::ConfrontationRecord>> Records;
  FIELDS_AFTER(ProtocolRes, Records)
};

struct ConfrontationRewardReq : Request<ProtocolId::ConfrontationReward, struct ConfrontationRewardRes> {};

// The win, draw, lose and roster rewards each pair an item with club points. The item may be
// absent while ClubPoint still counts, so do not skip a reward for want of an item.
struct ConfrontationRewardRes : Response<ProtocolId::ConfrontationReward> {
  Ref<Zez::ConfrontationPlayReward> WinReward;
  Ref<Zez::ConfrontationPlayReward> DrawReward;
  Ref<Zez::ConfrontationPlayReward> LoseReward;
  Ref<Zez::ConfrontationPlayReward> RosterReward;
  // Read the Rank of an entry together with its RangeType: 10 with Number is the tenth rank, 10
  // with Percent is ten percent.
  List<Ref<Zez::ConfrontationRankReward>> RankRewards;
  // Subtract 1 to index the list: 3 means RankRewards[2]. Test for 0 first, since it would give
  // index -1.
  int32_t MyRewardId{};  // the club's place in RankRewards, from 1; 0 for none
  FIELDS_AFTER(ProtocolRes, WinReward, DrawReward, LoseReward, RosterReward, RankRewards, MyRewardId)
};

// Asks for the battle server of a club match.
struct ConfrontationEnterReq : Request<ProtocolId::ConfrontationEnter, struct ConfrontationEnterRes> {};

// Host, Port and Key belong together. Check both results before connecting, because Port is 0
// until it is filled in.
struct ConfrontationEnterRes : Response<ProtocolId::ConfrontationEnter> {
  Zez::ConfrontationResult ConfrontationResult{};
  Text Host;
  int32_t Port{};
  Text Key;  // the connection's common key
  FIELDS_AFTER(ProtocolRes, ConfrontationResult, Host, Port, Key)
};

// The times that the phone's notifications announce.
struct ConfrontationScheduleGetReq : Request<ProtocolId::ConfrontationScheduleGet, struct ConfrontationScheduleGetRes> {
};

// These are spans still to run, not clock times, so they age from the moment of the answer: 90
// minutes, used 10 minutes late, leaves 80. Set the notifications on arrival or subtract the time
// that has passed.
struct ConfrontationScheduleGetRes : Response<ProtocolId::ConfrontationScheduleGet> {
  TimeSpan RosterBuildStartRemainTime;
  List<TimeSpan> ScheduleStartRemainTimes;
  FIELDS_AFTER(ProtocolRes, RosterBuildStartRemainTime, ScheduleStartRemainTimes)
};

}  // namespace ZezGame
