/*
 * Steps a 64-bit counter and scrambles it into numbers that depend on the seed and the count of
 * calls alone, so one call more or less shifts all that follow; keys and seeds come from the
 * system instead.
 */
#include "engine/base/Random.h"

#include <sys/random.h>

#include <cerrno>

#include "engine/base/Failure.h"

uint32_t Random::Next() {
  // SplitMix64: a counter, scrambled.
  uint64_t bits = state += 0x9E3779B97F4A7C15;
  bits = (bits ^ (bits >> 30)) * 0xBF58476D1CE4E5B9;
  bits = (bits ^ (bits >> 27)) * 0x94D049BB133111EB;
  return static_cast<uint32_t>((bits ^ (bits >> 31)) >> 32);
}

int Random::Range(int from, int to) {
  int64_t span = int64_t{to} - from;
  // Scales 32 bits to 0..span-1: half of 2^32 with a span of 10 gives 5. The span has 64 bits
  // because the difference may overflow an int.
  auto offset = static_cast<int64_t>((uint64_t{Next()} * static_cast<uint64_t>(span < 0 ? -span : span)) >> 32);
  return static_cast<int>(span < 0 ? from - offset : from + offset);
}

float Random::Range(float from, float to) { return from + (to - from) * Value(); }

// A float holds 24 bits exactly, so both 0 and 1 can come out.
float Random::Value() { return static_cast<float>(Next() >> 8) / 0xFFFFFF; }

void Random::FillUnpredictably(std::span<uint8_t> bytes) {
  while (!bytes.empty()) {
    ssize_t got = getrandom(bytes.data(), bytes.size(), 0);
    if (got < 0 && errno != EINTR) Fail("The system gives no random bytes");
    // The system may give fewer bytes than asked; the loop fetches the rest.
    if (got > 0) bytes = bytes.subspan(got);
  }
}

uint64_t Random::Unpredictable() {
  uint64_t bits = 0;
  FillUnpredictably({reinterpret_cast<uint8_t*>(&bits), sizeof bits});
  return bits;
}
