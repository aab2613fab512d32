// A base with a runner and a baseman on it. Each has a foot on his side of the bag, so that both are seen.
#pragma once

#include <optional>

#include "engine/base/Geometry.h"

struct FieldPlayer;
struct STRunner;

namespace Fielding {

// He covers that base, or stands at it.
bool IsOnTheBag(const FieldPlayer& fielder, int base);
// On which he stands or is to stop; else NoBase.
int BagOf(const STRunner& runner);

// How far from his place in the play he is to be drawn. Nothing if he shares no base.
std::optional<Vec3> SideOfTheBag(const FieldPlayer& fielder);
std::optional<Vec3> SideOfTheBag(const STRunner& runner);

}  // namespace Fielding
