// A ball around the vertices of each bone: enough to tell that a mesh is out of sight, in any pose.
#pragma once

#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/gl/View.h"

namespace Gl {

class MeshBounds {
 public:
  explicit MeshBounds(const Mesh& mesh);

  bool IsOutOfSight(const DrawList::Solid& solid, const View& view) const;
  // What it may cover, in pixels. All that lies in front of the eye.
  Rect PartOf(const DrawList::Solid& solid, const View& view) const;

 private:
  struct Ball {
    Vec3 centre;
    float radius = -1;  // For a bone without vertices.
  };

  std::vector<Ball> InWorld(const DrawList::Solid& solid, const Light& light) const;

  std::vector<Ball> byBone;
};

}  // namespace Gl
