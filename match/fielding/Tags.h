// Where and how the ball's holder puts a runner out himself.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// Plans his way to the runner who heads for that base, or to the base.
void SetTagTargetPos(const FieldPlayer& holder, int base);
// He runs at the runner, or waits for him.
void SetTagType(const FieldPlayer& holder);
// Turns him from a catch to the runner who comes to that base.
void SetTagAni(FieldPlayer& holder, int coverBase);

}  // namespace Fielding
