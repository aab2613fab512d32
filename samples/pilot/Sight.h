// What somebody who knows nothing of the game makes of the screen: things to touch, and things to read.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Random.h"
#include "engine/widgets/TouchArea.h"

// Good until the next frame.
struct Sight {
  struct Target {
    // A place on it where a finger reaches it. None if other things lie over it.
    std::optional<Vec2> Aim(Random& chance) const;

    std::string name;     // With its place in the layout. The rows of a list share one.
    Ref<TouchArea> area;  // Absent for the screen as a whole.
    Rect pixels;
    bool fillsScreen = false;
  };

  // Without what lies below a cover.
  static Sight Take();

  std::vector<Target> targets;  // Never empty: the screen as a whole is one.
  std::vector<std::string> texts;
  size_t fingerprint = 0;  // Of both, numbers aside, and of what still moves.
};
