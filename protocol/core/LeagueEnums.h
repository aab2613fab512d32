// The shared enumerations of leagues, classes, rankings and achievements. Their numbers travel.
#pragma once

#include "engine/base/Enum.h"

namespace Zez {

// Begin and End of a band are its first and its last grade.
ENUM(LeagueGrade, int8_t, None, Bronze1, Bronze2, Bronze3, Silver1, Silver2, Silver3, Gold1, Gold2, Gold3, Platinum1,
     Platinum2, Platinum3, Diamond1, Diamond2, Diamond3, End, BronzeBegin = 1, BronzeEnd = 3, SilverBegin = 4,
     SilverEnd = 6, GoldBegin = 7, GoldEnd = 9, PlatinumBegin = 10, PlatinumEnd = 12, DiamondBegin = 13,
     DiamondEnd = 15)

ENUM(UserClass, int32_t, Limit = -1, None, Rookie, Single1, Single2, Pro1, Pro2, Pro3, Major1, Major2, Major3, World1,
     World2, World3, WorldExpert1, WorldExpert2, WorldExpert3, WorldMaster1, WorldMaster2, WorldMaster3, Champ,
     GrandChamp, UltimateChamp, SuperChamp, End)

ENUM(PromoteType, int8_t, None, Promote, Stay, Demote, End)

ENUM(AchievementType, int32_t, None, CrestmarkPlay, CrestmarkWin, CrestmarkLose, CrestmarkDraw, CrestmarkHomerun,
     CrestmarkHIT, CrestmarkSteal, CrestmarkScoreGet, CrestmarkScoreLoss, CrestmarkK, SituationTrainingClear = 201,
     SituationTrainingClearEasy, SituationTrainingClearNormal, SituationTrainingClearHard,
     SituationTrainingClearVeryHard, WorldLeagueDispatch = 231, WorldLeagueChapionShip, WorldLeagueHR, WorldLeagueHit,
     WorldLeagueSteal, WorldLeagueK, WorldLeagueWin, WorldLeagueSave, WorldLeagueStartPitcher, WorldLeagueRelayPitcher,
     WorldLeagueC, WorldLeagueB1, WorldLeagueB2, WorldLeagueB3, WorldLeagueSS, WorldLeagueLF, WorldLeagueCF,
     WorldLeagueRF, POMPlay = 261, POMChampionShip, POMGetStar, LessonPlay = 271, LessonWin, LessonComplete,
     PlayerGet = 801, PlayerGetNormal, PlayerGetMinor, PlayerGetMajor, PlayerGetAllStar, PlayerGetBatter,
     PlayerGetPitcher, TeamManageLevelUP = 901, TeamManageUpgrade, TeamManageUpgradeSuccess, TeamManagePromote,
     TeamManagePromoteSuccess, TeamManageStatReset, End)

ENUM(WorldLeagueAwardType, int32_t, None, Homerun, Hit, Steal, K, Win, Save, End)

ENUM(WorldLeagueRewardType, int8_t, None, Ovr, Award, Championship, End)

ENUM(WorldLeagueState, int8_t, None, Locked, Ready, Dispatching, Rewardable, End)

}  // namespace Zez
