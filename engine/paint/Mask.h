// How much of each pixel of an area a shape covers.
#pragma once

#include <vector>

#include "engine/paint/Image.h"
#include "engine/paint/Path.h"

namespace Painting {

// Pixels from left and top up to, but without, right and bottom.
struct Area {
  int left = 0;
  int top = 0;
  int right = 0;
  int bottom = 0;

  int Width() const { return right - left; }
  int Height() const { return bottom - top; }
  Area Grown(int margin) const { return {left - margin, top - margin, right + margin, bottom + margin}; }
  Area Overlap(const Area& other) const;
};

class Mask {
 public:
  explicit Mask(const Area& area);
  // Fills by the non-zero winding rule; the path is in pixels.
  static Mask Of(const Path& path, const Area& limit);
  static Mask Of(const Image& image);

  // Softened over about `radius` pixels to each side.
  Mask Blurred(float radius) const;
  Mask ClippedTo(const Mask& clip) const;

  float* At(int x, int y) { return cover.data() + (y - area.top) * area.Width() + (x - area.left); }
  const float* At(int x, int y) const { return cover.data() + (y - area.top) * area.Width() + (x - area.left); }

  Area area;

 private:
  std::vector<float> cover;
};

}  // namespace Painting
