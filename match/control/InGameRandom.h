// The match's own generator, seeded anew for every match. Its draws stay on this phone: what both phones of a real-time
// match need is sent as a result, or drawn from GameManager's shared list.
#pragma once

#include <cstdint>

namespace InGameRandom {

void InitRandom(uint64_t seed);
uint64_t GetRandom();
// From 0 to just below 1.
float GetRandomF();
// Without `max`. An empty range of integers gives 0, and draws nothing.
int RandomRange(int min, int max);
float RandomRange(float min, float max);

// A chance of `rate` in `maxRate`.
inline bool CheckRate(float rate, float maxRate) { return RandomRange(0.0f, maxRate) < rate; }
inline bool CheckRateMoreThan(float rate, float maxRate) { return RandomRange(0.0f, maxRate) <= rate; }
// For walking a list of rates with one draw: adds the rate to those before it.
inline bool CheckRateGroup(float rate, float dice, float& groupProb) { return dice < (groupProb += rate); }

}  // namespace InGameRandom
