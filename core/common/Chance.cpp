/*
 * Turns random ranges into percentages, unused numbers and weighted picks, which all draw through
 * Rand.
 */
#include "core/common/Chance.h"

#include <algorithm>
#include <numeric>
#include <set>

#include "engine/scene/App.h"

namespace Common {

float Rand(float min, float max) { return App::Current().random.Range(min, max); }
int Rand(int min, int max) { return App::Current().random.Range(min, max); }

// At 25 percent the draws 0 to 2499 of 0 to 9999 win; 0 never wins and 100 always does.
bool RandRatio(float percent) { return percent * 100 > float(Rand(0, 10000)); }

int GetRandomNotRepetition(int min, int max, std::span<const int> used) {
  const std::set<int> taken(used.begin(), used.end());
  const int64_t choices = std::max<int64_t>(int64_t(max) - min, 1);
  // If all were taken, the loop below would never end. The set counts duplicates in `used` once.
  if (std::ranges::count_if(taken, [&](int number) { return number >= min && number < min + choices; }) == choices) {
    Fail("Every number of the range is used");
  }
  while (true) {
    const int drawn = Rand(min, max);
    if (!taken.contains(drawn)) return drawn;
  }
}

int GetRandList(std::span<const int> weights) {
  const int64_t sum = std::accumulate(weights.begin(), weights.end(), int64_t(0));
  if (sum <= 0) return -1;
  for (size_t i = 0; i < weights.size(); ++i) {
    // Weights 1 and 1 get 50 percent each: index 0 wins half the time, index 1 a quarter.
    if (weights[i] > 0 && RandRatio(float(int64_t(weights[i]) * 100 / sum))) return int(i);
  }
  return -1;
}

}  // namespace Common
