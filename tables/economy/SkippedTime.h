// What it costs to skip the rest of a wait.
#pragma once

#include "engine/base/Time.h"

// The share of `gems`, the price of the whole wait, for the time that is left, rounded up.
int GemsToSkip(TimeSpan left, int gems, int wholeSeconds);
