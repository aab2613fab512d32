// The long-term attendance.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "protocol/core/Protocol.h"
#include "protocol/economy/RewardRecords.h"

namespace ZezGame {

struct LongTermAttendanceCheckReq : Request<ProtocolId::LongTermAttendanceCheck, struct LongTermAttendanceCheckRes> {};

struct LongTermAttendanceCheckRes : Response<ProtocolId::LongTermAttendanceCheck> {
  int8_t Days{};  // the campaign's current day, from 1; 0 before it starts
  List<Ref<Zez::AttendanceReward>> AttendanceRewards;
  Ref<Zez::RewardData> Reward;  // what this check-in granted
  TimeSpan RemainTime;
  int32_t BasicId{};           // the campaign
  bool AttendanceStartAble{};  // a failed campaign may be reset
  FIELDS_AFTER(ProtocolRes, Days, AttendanceRewards, Reward, RemainTime, BasicId, AttendanceStartAble)
};

struct LongTermAttendanceResetReq : Request<ProtocolId::LongTermAttendanceReset, struct LongTermAttendanceResetRes> {};

struct LongTermAttendanceResetRes : Response<ProtocolId::LongTermAttendanceReset> {
  int8_t Days{};
  FIELDS_AFTER(ProtocolRes, Days)
};

}  // namespace ZezGame
