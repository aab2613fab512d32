// What happens in a match counts toward the account's missions. Each record decides whether this mode counts; the
// caller decides whether it was the user's side.
#pragma once

#include "protocol/core/LeagueEnums.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/modes/StageTables.h"

class UserBatterData;
class UserPlayerData;

using CardMission = Zez::AbilityLevelUpMissionType;

namespace Progress {

void Count(CardMission mission, const Ref<UserPlayerData>& card, int times = 1);
void Count(Zez::AchievementType achievement, int times = 1);
void Count(Zez::MissionType weeklyMission, int times = 1);
void Count(E_MISSION_TYPE stageMission, int times = 1);
// Only in a lesson, while its batter is up.
void Count(Zez::LessonXpGetType lessonResult, int times = 1);

// For whichever side is the user's.
void CountStrikeOut();
void CountBatterOut();
void CountWalk(const Ref<UserBatterData>& batter);
// A new batter or pitcher, for the missions that count duels by the opponent's hand.
void CountNewDuel();

}  // namespace Progress
