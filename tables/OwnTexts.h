// The texts that code shows and SysMessageType has no name for. Their rows have the number as their id.
#pragma once

#include "tables/SysMessageTable.h"

namespace OwnText {

// The texts of the first, the second, the third and every later inning follow each other.
inline constexpr SysMessageType FirstInning{820041};
inline constexpr SysMessageType OutsOnTheField{820045}, OutsInTheScrapbook{820046}, OutsInADrill{820047};
inline constexpr SysMessageType AchievementCleared{820051};
inline constexpr SysMessageType CoopPhase{820061};

}  // namespace OwnText
