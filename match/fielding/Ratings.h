// What a fielder's card makes of him: how fast he is, how soon he reacts, and how often he errs.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// Speeds are metres a step.
void SetFielderSpeed(FieldPlayer& fielder);
// What he loses when he runs so many degrees behind the line across his view of home plate.
float OverheadDecrease(float diffAngle, int defenceStat);

// The steps before he starts after a batted ball, and after one that he has dropped.
int GetFielderWaitFrame(const FieldPlayer& fielder);
int GetMissCatchDelayFrame(const FieldPlayer& fielder);

// Each draws once from the match's list, except for the throw of a man in his own position: that never goes wild.
enum class CatchDifficulty { Normal, Dynamic, Jump, Sliding, Diving };
bool GetHitBallCatchMiss(const FieldPlayer& fielder, CatchDifficulty difficulty);
bool GetThrowBallCatchMiss(const FieldPlayer& receiver);
bool GetThrowerMiss(const FieldPlayer& thrower);

}  // namespace Fielding
