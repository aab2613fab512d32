// Keeps all that is drawn below its object within one hundred of sorting orders, also what is made or moved there
// later. Each keeps its last two digits.
#pragma once

#include "engine/scene/SceneObject.h"

class DepthBand : public Component {
 public:
  static constexpr int Width = 100;

  // Gives the object a band that begins there, or moves the one it has. Bands further down keep their own.
  static void Set(SceneObject& root, int base);
  // Of the nearest band at or above the object.
  static std::optional<int> BaseOf(const SceneObject& object);

 private:
  int base = 0;
};
