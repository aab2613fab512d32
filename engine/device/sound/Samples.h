// Sound as numbers.
#pragma once

#include <vector>

#include "engine/base/Bytes.h"

namespace Sound {

inline constexpr int SampleRate = 44100;

// Full scale is -1 to 1.
struct Frame {
  float left = 0;
  float right = 0;
};
using Samples = std::vector<Frame>;

// Signed 16 bits, low byte first, left before right.
Bytes ToPcm(const Samples& samples);
Bytes ToWav(const Samples& samples);

}  // namespace Sound
