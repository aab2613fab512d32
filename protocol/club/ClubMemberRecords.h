// The people of a club and its board.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/ClubEnums.h"

namespace Zez {

struct ClubMember {
  int64_t Suid{};
  Text Country;
  Text Nickname;
  Text PhotoUrl;
  int32_t Trophy{};
  int32_t Cp{};
  bool Online{};
  TimeSpan LastLoginTime;  // how long ago
  ClubPositionType ClubPosition{};
  bool TodayAttendance{};
  List<ClubAttendanceState> WeeklyAttendanceState;  // one for each day
  FIELDS(Suid, Country, Nickname, PhotoUrl, Trophy, Cp, Online, LastLoginTime, ClubPosition, TodayAttendance,
         WeeklyAttendanceState)

  // Below zero when this member comes first: the higher position, then the one with more points.
  int32_t CompareTo(const ClubMember& other) const;
};

struct ClubApplicant {
  int64_t Suid{};
  Text Country;
  Text Nickname;
  Text PhotoUrl;
  int32_t Trophy{};
  TimeSpan LastTime;  // since the last login
  bool Online{};
  FIELDS(Suid, Country, Nickname, PhotoUrl, Trophy, LastTime, Online)
};

// One post, with its author.
struct ClubBoard {
  int64_t Id{};
  int64_t Suid{};
  Zez::ClubPositionType ClubPositionType{};
  Text PhotoUrl;
  Text Country;
  Text Nickname;
  Text Message;
  TimeSpan LastTime;  // since it was written
  FIELDS(Id, Suid, ClubPositionType, PhotoUrl, Country, Nickname, Message, LastTime)
};

struct ClubNews {
  int32_t MessageId{};  // a system message
  List<Text> Params;    // for its placeholders; there may be too few
  TimeSpan LastTime;    // since it happened
  FIELDS(MessageId, Params, LastTime)
};

// What is new in the club for this player.
struct ClubAlarmData {
  bool WeeklyAttendanceReward{};
  bool Applicant{};
  bool CooperationTicketMax{};
  bool CooperationReward{};
  bool ClubBoard{};
  bool ClubConfrontation{};
  FIELDS(WeeklyAttendanceReward, Applicant, CooperationTicketMax, CooperationReward, ClubBoard, ClubConfrontation)
};

}  // namespace Zez
