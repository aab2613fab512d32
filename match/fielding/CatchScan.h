// Walks along a batted ball's flight, and finds who can get to it first in each way.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// Leaves who, when and how far in the four plans, and only those plans that are worth trying.
void ScanForCatches();

// Metres a step toward that point. He is slower with his back to home plate.
float GetCatchRunSpd(const FieldPlayer& fielder, Vec3 ball);

}  // namespace Fielding
