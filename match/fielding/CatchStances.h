// How a planned catch is made: with which clip, where the fielder stands for it, when he sets off and how fast he runs.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// For all the plans, and for the normal one.
void SetCatchAni();
void SetNormalCatchAni();
// Where he stands and how fast he runs there, if he leaves `start` after so many steps.
void SetCatchAniPos(stCatchAniInfo& plan, Vec3 start, int waitFrame);
// The clip for a throw that he takes.
void SetCatchAniEtc(FieldPlayer& receiver);

// Where he is once the clip of an error has played out.
Vec3 GetAniEndPos(const FieldPlayer& fielder);

}  // namespace Fielding
