// Where a fielder stands.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// Beside the bag, with a foot on it. NoBase is home plate.
Vec3 FielderBasePos(int base);
// His place in the formation that is in force.
Vec3 GetInitPos(DefencePosition part);
// That place, or one that holds a runner: he starts there.
void InitFielderPos(FieldPlayer& fielder);
// The point itself, or the nearest to it on the way in at which he is not in the wall.
Vec3 ClearOfTheWall(Vec3 point);
// Sets him on the ground and brings his figure there, unless a clip moves it: then he is where it is.
void SetFielderPos(FieldPlayer& fielder);

}  // namespace Fielding
