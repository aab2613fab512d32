// The colour or gradient that a shape is painted with.
#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/paint/Path.h"
#include "engine/paint/Scope.h"

namespace Painting {

// Red, green, blue and alpha from 0 to 1, the colours multiplied by alpha.
using Ink = float __attribute__((ext_vector_type(4)));

class Brush {
 public:
  // `shape` is the box that a gradient spans unless it names its own ends; `placement` takes both to pixels.
  Brush(std::string_view description, const Scope& scope, const Box& shape, const Placement& placement);

  // The inks of a run of pixels, from (x, y) to the right.
  void Fill(std::span<Ink> run, int x, int y) const;

 private:
  void Aim(std::string_view direction, const Box& shape, const Placement& placement);
  void MixRamp(std::string_view stops, const Scope& scope);

  // One ink for a plain colour.
  std::vector<Ink> ramp;
  // From pixels to a space where the gradient runs from 0 to 1: along x, or outward.
  Placement toRamp;
  bool isRadial = false;
};

}  // namespace Painting
