// The pixels of a picture while it is being painted.
#pragma once

#include <vector>

#include "engine/paint/Brush.h"
#include "engine/paint/Image.h"
#include "engine/paint/Mask.h"

namespace Painting {

enum class Blend { Over, Add, Erase };

class Canvas {
 public:
  Canvas(int width, int height);

  void Paint(const Mask& mask, const Brush& brush, Blend blend, float opacity);
  void Lay(const Image& image);  // Of the canvas's own size.
  Image ToImage() const;

  const Area area;

 private:
  std::vector<Ink> pixels;
};

}  // namespace Painting
