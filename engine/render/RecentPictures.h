// Keeps the pictures that were drawn last, so that a popup that opens again, or a digit that comes round again, is not
// painted and sent to the graphics card anew.
#pragma once

#include <cstdint>
#include <unordered_map>

#include "engine/base/Ref.h"

class Picture;

class RecentPictures {
 public:
  // Room for the portraits of all cards, a page, and what was open before.
  static constexpr int64_t MostPixels = 18'000'000;

  void Keep(const Ref<Picture>& picture);
  // Once a frame: lets go of those that were drawn longest ago, until the rest is within the limit.
  void Trim();

 private:
  struct Kept {
    Ref<Picture> picture;
    int64_t lastFrame = 0;
  };

  std::unordered_map<const Picture*, Kept> kept;
  int64_t pixels = 0;
  int64_t frame = 0;
};
