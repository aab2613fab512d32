// A base with a runner and a baseman on it. Each has a foot on his side of the bag, so that both are seen. At the plate
// their sides are always the same.
#pragma once

#include <optional>

#include "engine/base/Geometry.h"

struct FieldPlayer;
struct STRunner;

namespace Fielding {

// The runner stops at the base that the fielder covers.
bool SharesABag(const FieldPlayer& fielder, const STRunner& runner);

// How far from his place in the play he is to be drawn. Nothing if he shares no base.
std::optional<Vec3> SideOfTheBag(const FieldPlayer& fielder);
std::optional<Vec3> SideOfTheBag(const STRunner& runner);

}  // namespace Fielding
