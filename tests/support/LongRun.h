// Tests with a short and a long form. The short one runs under the sanitizers; ./test --long then runs the long one
// optimised, in one process for each core.
#pragma once

#include <vector>

// True in the long form. Asking marks the running test as one that has such a form.
bool LongRun();

// The numbers from 1 to `inShort`, or this process's share of those to `inLong`:  for (int seed : Runs(250, 3000))
std::vector<int> Runs(int inShort, int inLong);
