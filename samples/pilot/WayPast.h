// Gets past what comes up unasked, as anybody would who knows the game's looks and none of its screens: it reads the
// buttons, says no rather than yes, and pays for nothing.
#pragma once

#include <map>
#include <string>

#include "engine/base/Geometry.h"
#include "engine/base/Random.h"

struct Sight;

class WayPast {
 public:
  // The pixel to tap next: on what has been tapped least, and of that on what most likely leads on.
  Vec2 Next(const Sight& sight);
  // Another thing is in the way now.
  void Forget() { tries.clear(); }

 private:
  std::map<std::string, int> tries;  // By the name of each target.
  Random chance{1};
};
