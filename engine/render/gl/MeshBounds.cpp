#include "engine/render/gl/MeshBounds.h"

#include <algorithm>

#include "engine/render/Mesh.h"

namespace Gl {

MeshBounds::MeshBounds(const Mesh& mesh) {
  for (const Mesh::Vertex& vertex : mesh.vertices) {
    for (size_t bone : vertex.bones) {
      if (byBone.size() <= bone) byBone.resize(bone + 1);
      Ball& ball = byBone[bone];
      if (ball.radius < 0) ball.centre = vertex.position;
      ball.radius = std::max(ball.radius, Distance(ball.centre, vertex.position));
    }
  }
}

bool MeshBounds::IsOutOfSight(const DrawList::Solid& solid, const View& view) const {
  std::vector<Ball> balls = InWorld(solid, view.light);
  const auto& m = view.worldToClip.m;
  // The four sides of the view: where x or y of clip space is w or -w.
  for (auto [row, sign] : {std::pair{0, 1.0f}, {0, -1.0f}, {1, 1.0f}, {1, -1.0f}}) {
    Vec3 inward = Vec3{m[3], m[7], m[11]} + Vec3{m[row], m[4 + row], m[8 + row]} * sign;
    float offset = m[15] + m[12 + row] * sign;
    auto isBeyond = [&](const Ball& ball) {
      return Dot(inward, ball.centre) + offset < -ball.radius * inward.Length();
    };
    if (std::ranges::all_of(balls, isBeyond)) return true;
  }
  return false;
}

Rect MeshBounds::PartOf(const DrawList::Solid& solid, const View& view) const {
  std::optional<Rect> part;
  for (const Ball& ball : InWorld(solid, view.light)) {
    for (int corner = 0; corner < 8; ++corner) {
      const Vec3 way{corner & 1 ? 1.0f : -1.0f, corner & 2 ? 1.0f : -1.0f, corner & 4 ? 1.0f : -1.0f};
      const Vec2 pixel = view.ToPixels(ball.centre + way * ball.radius);
      part = part ? part->Including(pixel) : Rect{pixel, pixel};
    }
  }
  return part.value_or(Rect());
}

std::vector<MeshBounds::Ball> MeshBounds::InWorld(const DrawList::Solid& solid, const Light& light) const {
  std::vector<Ball> balls;
  for (size_t bone = 0; bone < byBone.size(); ++bone) {
    if (byBone[bone].radius < 0) continue;
    const Mat4& toWorld = solid.bones.empty() ? solid.world : solid.bones[std::min(bone, solid.bones.size() - 1)];
    float scale = std::max({toWorld.Column(0).Length(), toWorld.Column(1).Length(), toWorld.Column(2).Length()});
    balls.push_back({toWorld.Point(byBone[bone].centre), byBone[bone].radius * scale});
  }
  if (solid.material->shading != Shading::Shadow) return balls;

  Vec3 fall = light.ShadowFall();
  float ground = solid.material->FloatOr("_Height", 0);
  for (Ball& ball : balls) {
    ball.centre += fall * std::max(ball.centre.y - ground, 0.0f);
    ball.centre.y = ground;
    ball.radius *= 1 + fall.Length();
  }
  return balls;
}

}  // namespace Gl
