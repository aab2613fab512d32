// Not called by the game: GetRandomNotRepetition, GetRandList.
// Draws from the App's generator.
#pragma once

#include <span>

namespace Common {

// Both ends included.
float Rand(float min, float max);
// From `min` to before `max`.
int Rand(int min, int max);

// True with a chance of so many percent, in steps of a hundredth.
bool RandRatio(float percent);
// Throws when every number of the range is used.
int GetRandomNotRepetition(int min, int max, std::span<const int> used);
// Tries the weights in turn, each with its share of their sum, and gives the first that wins; -1 when none does.
int GetRandList(std::span<const int> weights);

}  // namespace Common
