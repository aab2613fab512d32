// The shared enumerations of clubs. Their numbers travel.
#pragma once

#include "engine/base/Enum.h"

namespace Zez {

// Counts up from None, 0, which is also what a member set with {} holds: Before is 1, NotAttendYet
// 2, Attend 3, Miss 4 and End 5. Add a new state just before End, where only End moves. Placed
// after Before, it would turn NotAttendYet into 3, which a peer with the present numbers reads as
// Attend.
ENUM(ClubAttendanceState, int32_t, None, Before, NotAttendYet, Attend, Miss, End)

ENUM(ClubCooperationResult, int32_t, None, Success, Finish, ChanceUsed, End)

ENUM(ClubCooperationState, int32_t, None, Wait, Playing, RankCalc, End)

ENUM(ClubJoinCondition, int32_t, None, Free, Approval, End)

ENUM(ClubPositionType, int32_t, None, Master, Manager, Ace, Member, End)

ENUM(ClubRecommendState, int32_t, None, Recommendable, Recommending, MemberFull, End)

ENUM(ClubRewardType, int32_t, None, WeeklyAttendance, Cooperation, End)

ENUM(ConfrontationResult, int32_t, None, Ok, Close, NotAllowed, NotRosterBuildTime, TeamNotCreated, UniformNotOwned,
     UnknownError = 6, End)

ENUM(ConfrontationScheduleState, int32_t, None, Wait, Playing, End)

ENUM(ConfrontationState, int32_t, None, RosterBuild, Schedule, Intermission, RankCalc, End)

ENUM(ConfrontationType, int8_t, None, NoCount, FullCount, ThreeBall, TwoStrike, PowerHit, FourSeamNotAllowed,
     FourSeamOnly, End)

ENUM(RangeType, int32_t, None, Number, Percent, End)

ENUM(SearchType, int32_t, None, Recommend, Top100, WaitForApproval, Search, SearchDetail, End)

}  // namespace Zez
