/*
 * Bends a rest mesh bone by bone, by amounts that change with height. The constructor reads levels
 * for each bone, and Apply moves every vertex by the swells of its one or two bones. Each normal
 * then follows from how points close to the vertex would move. Bones without levels leave their
 * points where they are.
 */
#include "engine/world/looks/Form.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/world/Skeleton.h"
#include "engine/world/modelling/Course.h"

Form::Form(const XmlNode& element, const Skeleton& skeleton) : byBone(skeleton.bones.size()) {
  for (const XmlNode& swell : element.children) {
    std::vector<Level> levels;
    for (const std::string& item : Modelling::Items(swell, "levels")) {
      std::vector<float> n;
      if (!FromText(item, n) || n.size() < 4 || n.size() > 6) swell.FailAttribute("levels");
      n.resize(6);
      levels.push_back({n[0], n[1], n[2], n[3], n[4], n[5]});
    }
    for (const std::string& name : Modelling::Items(swell, "bones")) {
      int bone = skeleton.Find(name);
      if (bone == Skeleton::None) swell.FailAttribute("bones");
      // The twin gets the same levels round its own axis. A later swell for the same bone replaces
      // this one.
      for (int side : {bone, skeleton.bones[bone].twin}) byBone[side] = {skeleton.bones[side].rest, levels};
    }
  }
}

void Form::Apply(Mesh& mesh) const {
  // Long enough to round off the bend at each level.
  constexpr float Step = 0.012f;
  for (Mesh::Vertex& vertex : mesh.vertices) {
    if (byBone[vertex.bones[0]].levels.empty() && byBone[vertex.bones[1]].levels.empty()) continue;
    Vec3 from = vertex.position, to = Moved(vertex, from), n = vertex.normal;
    Vec3 x = Moved(vertex, from + Vec3::Right * Step) - to, z = Moved(vertex, from + Vec3::Forward * Step) - to;
    // Measured to both sides, since the amounts change along y and bend at each level.
    Vec3 y = (Moved(vertex, from + Vec3::Up * Step) - Moved(vertex, from - Vec3::Up * Step)) / 2;
    vertex.position = to;
    // Cross products of the moved directions keep the normal upright on a surface that is
    // stretched unevenly, where moving it like a point would tilt it.
    vertex.normal = ((Cross(y, z) * n.x + Cross(z, x) * n.y + Cross(x, y) * n.z) / (Step * Step)).Normalized();
  }
}

Vec3 Form::Moved(const Mesh::Vertex& vertex, Vec3 point) const {
  Vec3 first = byBone[vertex.bones[0]].Moved(point);
  return vertex.secondBoneShare > 0 ? Mix(first, byBone[vertex.bones[1]].Moved(point), vertex.secondBoneShare) : first;
}

Vec3 Form::Swell::Moved(Vec3 point) const {
  if (levels.empty()) return point;
  // The search ends at the last level, so there is one to take even above them all. Between levels
  // at 1 and 1.2 with widths 1 and 1.5, a point at 1.1 gets 1.25.
  auto above = std::find_if(levels.begin(), levels.end() - 1, [&](const Level& level) { return level.y > point.y; });
  const Level &high = *above, &low = above == levels.begin() ? high : above[-1];
  float t = InverseLerp(low.y, high.y, point.y);
  auto here = [&](float Level::*value) { return Mix(low.*value, high.*value, t); };
  // Width grows from the bone's axis but depth from z = 0, and inward leads toward x = 0 from
  // either side.
  return {axis.x + (point.x - axis.x) * here(&Level::wide) + here(&Level::inward) * (axis.x < 0 ? 1 : -1),
          point.y + here(&Level::up), point.z * here(point.z > 0 ? &Level::front : &Level::back)};
}
