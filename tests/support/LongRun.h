// Tests with a short and a long form. The short one runs under the sanitizers; ./test --long then runs the long one
// optimised, in one process for each core.
#pragma once

#include <vector>

// True in the long form. Asking marks the running test as one that has such a form.
bool LongRun();

// The numbers from 1 to `inShort`, or this process's share of those to `inLong`:  for (int seed : Runs(250, 3000))
// With GTEST_RANDOM_SEED=1 it is the next 250 or 3000, with 2 those after them.
std::vector<int> Runs(int inShort, int inLong);
