// A small seedable generator that gives the same numbers on every machine. Each App has one.
#pragma once

#include <cstdint>
#include <span>

class Random {
 public:
  explicit Random(uint64_t seed = 1) : state(seed) {}

  uint32_t Next();
  // From `from` up to but not including `to`; `from` when they are equal.
  int Range(int from, int to);
  // Both ends included.
  float Range(float from, float to);
  float Value();  // 0..1

  // From the operating system, for keys and seeds: nobody can predict these.
  static void FillUnpredictably(std::span<uint8_t> bytes);
  static uint64_t Unpredictable();

 private:
  uint64_t state;
};
