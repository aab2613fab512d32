// The places in a frame at which something runs, in their order.
#pragma once

#include <cstdint>

enum class Phase : uint8_t {
  Network,       // posted actions, timers, answers
  Input,         // touches and keys
  FixedStep,     // once for every 0.02 s of game time, like the next
  FixedAnimate,  // after the sequences that waited for a step
  Frame,
  Animate,  // after the sequences
  LateFrame,
  Cameras,
  Draw,
};

inline constexpr int PhaseCount = static_cast<int>(Phase::Draw) + 1;
