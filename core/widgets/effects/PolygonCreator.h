// Not called by the game.
// A flat fan of triangles whose corners are each pulled in or out: the shape of a radar chart.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class MeshRenderer;

class PolygonCreator {
 public:
  // A corner for each rate, three at least. They go counter-clockwise, and the last lies at `startArc` degrees.
  PolygonCreator(const std::vector<float>& lengthRates, float radius, float startArc) {
    Reset(lengthRates, radius, startArc);
  }
  void Reset(const std::vector<float>& lengthRates, float radius, float startArc);

  // It becomes the renderer's model, in the material that the renderer has.
  void ApplyToMesh(const Ref<MeshRenderer>& renderer) const;

  std::vector<Vec3> vertices;   // The centre first.
  std::vector<uint32_t> m_tri;  // Three vertices for each triangle.
};
