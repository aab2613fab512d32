/*
 * Estimates where a mesh lies without going through its vertices again. The constructor keeps one
 * box per bone in the mesh's own space, which stays valid for every pose; a solid's matrices then
 * carry the boxes into the world. IsOutOfSight tests balls around them against the sides of the
 * view, and PartOf finds the pixels they span.
 */
#include "engine/render/gl/MeshBounds.h"

#include <algorithm>

#include "engine/render/Mesh.h"

namespace Gl {

MeshBounds::MeshBounds(const Mesh& mesh) {
  for (const Mesh::Vertex& vertex : mesh.vertices) {
    Include(vertex.bones[0], vertex.position);
    if (vertex.secondBoneShare > 0) Include(vertex.bones[1], vertex.position);
  }
}

void MeshBounds::Include(size_t bone, Vec3 point) {
  // Vertices on bones 0 and 5 alone leave boxes 1 to 4 empty, and the other methods skip those.
  if (byBone.size() <= bone) byBone.resize(bone + 1);
  auto& [low, high] = byBone[bone];
  if (byBone[bone].IsEmpty()) low = high = point;
  low = {std::min(low.x, point.x), std::min(low.y, point.y), std::min(low.z, point.z)};
  high = {std::max(high.x, point.x), std::max(high.y, point.y), std::max(high.z, point.z)};
}

const Mat4& MeshBounds::Placement(const DrawList::Solid& solid, size_t bone) {
  // A bone past the end takes the last matrix: with three, bone 7 uses number 2.
  return solid.bones.empty() ? solid.world : solid.bones[std::min(bone, solid.bones.size() - 1)];
}

bool MeshBounds::IsOutOfSight(const DrawList::Solid& solid, const View& view) const {
  std::vector<Ball> balls = InWorld(solid, view.light);
  const auto& m = view.worldToClip.m;
  // The four sides of the view: where x or y of clip space is w or -w.
  for (auto [row, sign] : {std::pair{0, 1.0f}, {0, -1.0f}, {1, 1.0f}, {1, -1.0f}}) {
    Vec3 inward = Vec3{m[3], m[7], m[11]} + Vec3{m[row], m[4 + row], m[8 + row]} * sign;
    float offset = m[15] + m[12 + row] * sign;
    auto isBeyond = [&](const Ball& ball) {
      // The plane is not normalised, so the radius is scaled to match: length 2 and radius 3 need
      // a value below -6.
      return Dot(inward, ball.centre) + offset < -ball.radius * inward.Length();
    };
    // All balls must be beyond the same side, since a mesh split between two sides may still cross
    // the view. Without vertices there are no balls, and the mesh counts as out of sight.
    if (std::ranges::all_of(balls, isBeyond)) return true;
  }
  return false;
}

Rect MeshBounds::PartOf(const DrawList::Solid& solid, const View& view) const {
  std::optional<Rect> part;
  auto include = [&](Vec3 low, Vec3 high, const Mat4& toWorld) {
    for (int corner = 0; corner < 8; ++corner) {
      const Vec3 point{corner & 1 ? low.x : high.x, corner & 2 ? low.y : high.y, corner & 4 ? low.z : high.z};
      const Vec2 pixel = view.ToPixels(toWorld.Point(point));
      part = part ? part->Including(pixel) : Rect{pixel, pixel};
    }
  };
  if (solid.material->shading == Shading::Shadow) {
    for (const auto& [centre, radius] : InWorld(solid, view.light))
      include(centre - Vec3::One * radius, centre + Vec3::One * radius, {});
  } else {
    for (size_t bone = 0; bone < byBone.size(); ++bone) {
      if (!byBone[bone].IsEmpty()) include(byBone[bone].low, byBone[bone].high, Placement(solid, bone));
    }
  }
  return part.value_or(Rect());
}

std::vector<MeshBounds::Ball> MeshBounds::InWorld(const DrawList::Solid& solid, const Light& light) const {
  std::vector<Ball> balls;
  for (size_t bone = 0; bone < byBone.size(); ++bone) {
    if (byBone[bone].IsEmpty()) continue;
    const auto& [low, high] = byBone[bone];
    const Mat4& toWorld = Placement(solid, bone);
    // The longest axis counts, so a box stretched unevenly still fits in its ball.
    float scale = std::max({toWorld.Column(0).Length(), toWorld.Column(1).Length(), toWorld.Column(2).Length()});
    balls.push_back({toWorld.Point((low + high) / 2), Distance(low, high) / 2 * scale});
  }
  if (solid.material->shading != Shading::Shadow) return balls;

  Vec3 fall = light.ShadowFall();
  float ground = solid.material->FloatOr("_Height", 0);
  for (Ball& ball : balls) {
    // The height is used before it is overwritten: a centre 3 above the ground with a fall of 0.5
    // in x moves 1.5.
    ball.centre += fall * std::max(ball.centre.y - ground, 0.0f);
    ball.centre.y = ground;
    // Points of a ball differ in height, so their shadows spread: radius 1 and a fall of length 2
    // give 3.
    ball.radius *= 1 + fall.Length();
  }
  return balls;
}

}  // namespace Gl
