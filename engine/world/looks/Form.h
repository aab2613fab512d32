// Reshapes what is tied to a skeleton: one body, one head and one set of clothes and gear serve every build.
#pragma once

#include <vector>

#include "engine/base/Xml.h"
#include "engine/render/Mesh.h"

class Skeleton;

class Form {
 public:
  Form(const XmlNode& element, const Skeleton& skeleton);

  void Apply(Mesh& mesh) const;
  Vec3 Moved(int bone, Vec3 point) const { return byBone[bone].Moved(point); }

 private:
  // How much wider and deeper it gets at one height, measured from its bone, and how far it moves.
  struct Level {
    float y = 0, wide = 1, front = 1, back = 1, inward = 0, up = 0;
  };

  struct Swell {
    Vec3 Moved(Vec3 point) const;

    Vec3 axis;
    std::vector<Level> levels;  // From the bottom up.
  };

  Vec3 Moved(const Mesh::Vertex& vertex, Vec3 point) const;

  std::vector<Swell> byBone;
};
