/*
 * Draws all its numbers from one state: InitRandom fills it, GetRandom advances it, and the other
 * draws are built on GetRandom. The same seed and the same calls therefore give the same numbers.
 */
#include "match/control/InGameRandom.h"

#include "engine/scene/App.h"

namespace InGameRandom {
namespace {

constexpr uint64_t randDelta = 100;
constexpr uint32_t FloatBits = 23;

// WELL512, on words of 64 bits.
struct State {
  uint64_t& At(size_t offset) { return randArray[(randCount + offset) % randArray.size()]; }

  std::array<uint64_t, 16> randArray{};
  size_t randCount = 0;
};

PerApp<State> state;

}  // namespace

void InitRandom(uint64_t seed) {
  state->randCount = 0;
  // Each word is twice the last plus randDelta: seed 1 gives 1, 102, 304, 708 and so on.
  for (uint64_t& word : state->randArray) word = std::exchange(seed, seed * 2 + randDelta);
}

uint64_t GetRandom() {
  State& words = *state;
  const uint64_t b = words.At(0) ^ (words.At(0) << 16) ^ words.At(13) ^ (words.At(13) << 15);
  const uint64_t c = words.At(9) ^ (words.At(9) >> 11);
  const uint64_t mixed = words.At(0) = b ^ c;
  const uint64_t d = mixed ^ ((mixed << 5) & 0xDA442D20);
  // Adding 15 modulo 16 is one step back: from 0 to 15, from 15 to 14.
  words.randCount = (words.randCount + 15) % words.randArray.size();
  const uint64_t a = words.At(0);
  return words.At(0) = a ^ b ^ d ^ (a << 2) ^ (b << 18) ^ (c << 28);
}

float GetRandomF() {
  const uint32_t steps = static_cast<uint32_t>(GetRandom() * 16807) % (1u << FloatBits);
  // Steps 0 and 1 both give 0, and the highest, 8388607, gives 8388606 / 8388608, so 1 is never
  // reached.
  return steps == 0 ? 0 : float(steps - 1) / float(1u << FloatBits);
}

int RandomRange(int min, int max) {
  if (max == min) return 0;
  return min + static_cast<int>(GetRandom() % static_cast<uint64_t>(int64_t{max - min}));
}

// Unlike the one for integers, equal bounds give that bound and still use up a draw.
float RandomRange(float min, float max) { return (max - min) * GetRandomF() + min; }

}  // namespace InGameRandom
