// A box around the vertices of each bone: enough to tell in any pose where a mesh may be seen, and where not.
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
  struct Box {
    Vec3 low = Vec3::One, high = -Vec3::One;  // For a bone without vertices.
    bool IsEmpty() const { return low.x > high.x; }
  };
  struct Ball {
    Vec3 centre;
    float radius;
  };

  void Include(size_t bone, Vec3 point);
  static const Mat4& Placement(const DrawList::Solid& solid, size_t bone);
  std::vector<Ball> InWorld(const DrawList::Solid& solid, const Light& light) const;

  std::vector<Box> byBone;
};

}  // namespace Gl
