// How a play comes to its end: the calls on the ball's flight, the bases that are awarded, and the wait for the
// runners.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

// Once in each step, after the fielders have moved.
void CheckStateProc();
void SetFoul();

}  // namespace Fielding
