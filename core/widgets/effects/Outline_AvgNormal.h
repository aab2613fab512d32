// Not called by the game.
// Works out the directions in which to push a model's vertices for an outline that stays closed at hard edges.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

struct Mesh;

class Outline_AvgNormal : public Screen {
 public:
  // For each vertex, the mean normal of all vertices in exactly its place. They are not of unit length.
  static std::vector<Vec3> MeshNormalAverage(const Mesh& mesh);
  // Fills `tangents` from the model on its object, if there is one.
  void Gen();

  std::vector<std::vector<Vec3>> tangents;  // For each piece of the model.
};
