#include "match/field/Fence.h"

#include <algorithm>
#include <array>

#include "core/common/Shapes.h"

namespace Fence {
namespace {

// A segment reaches so far beyond its end, which closes the gap at each corner.
constexpr float Overlap = 6;
constexpr float ShortestSegment = 0.00001f;
constexpr float Footing = -0.1f, Sky = 200;

// The top of the wall and the ball's way are two lines in the plane of x and height, the second all but upright.
float HeightAtCrossing(Vec3 a, Vec3 b, Vec3 before, Vec3 pos) {
  constexpr float Steepness = 1000;
  const float slope = a.y - b.y == a.x - b.x ? 0.9999f : (a.y - b.y) / (a.x - b.x);
  const float moved = before.x - pos.x;
  if (moved == 0) return a.y + (pos.x - a.x) * slope;
  const float x = moved < 0 ? std::min(pos.x, slope > 0 ? a.x : b.x) : std::max(pos.x, slope > 0 ? b.x : a.x);
  return Common::GetIntersection(slope, a.XY(), Steepness / moved, {x, pos.y}).y;
}

std::array<Vec3, 4> FaceTo(float height, Vec3 a, Vec3 b) { return {a, b, {b.x, height, b.z}, {a.x, height, a.z}}; }

}  // namespace

int SideOf(Vec3 from, Vec3 to, Vec3 point) {
  const Vec2 way{to.x - from.x, to.z - from.z};
  const float length = way.Length();
  if (length <= ShortestSegment) return 0;
  const float along = Dot(way / length, Vec2{point.x - from.x, point.z - from.z});
  if (along < 0 || along > length + Overlap) return 0;
  return from.z * to.x - from.x * to.z + way.y * point.x - way.x * point.z > 0 ? 1 : -1;
}

std::optional<Crossing> Check(Posts posts, Vec3 before, Vec3 pos, int skippedSegment) {
  if (Common::PolygonInsidePointCheckerXZ(pos, posts)) return {};
  // Where two overlap, the later one counts. A ball that slips by a post meets the segment that begins there.
  for (bool fromItsEnd : {false, true}) {
    for (int segment = static_cast<int>(posts.size()) - 2; segment >= 0; --segment) {
      const Vec3 a = posts[segment], b = posts[segment + 1];
      const auto sideOf = [&](Vec3 point) { return fromItsEnd ? SideOf(b, a, point) : SideOf(a, b, point); };
      if (segment != skippedSegment && sideOf(pos) * sideOf(before) < 0)
        return Crossing{segment, pos.y > HeightAtCrossing(a, b, before, pos)};
    }
  }
  return {};
}

std::optional<Collision> FenceCollisionCheck(Posts posts, Vec3 before, Vec3 pos) {
  if (Common::PolygonInsidePointCheckerXZ(pos, posts)) return {};
  for (int segment = 0; segment + 1 < static_cast<int>(posts.size()); ++segment) {
    for (bool over : {false, true}) {
      const auto face = FaceTo(over ? Sky : Footing, posts[segment], posts[segment + 1]);
      if (auto point = Common::GetIntersectionPolygon3D(face, before, pos)) return Collision{{segment, over}, *point};
    }
  }
  return {};
}

std::vector<Vec3> Raised(Posts posts, std::span<const int> blocks, int first, int last) {
  std::vector<Vec3> raised(posts.begin(), posts.begin() + first + 1);
  for (size_t post = first; post <= static_cast<size_t>(last); ++post) {
    const float height = posts[post].y + BlockHeight * float(blocks[post]);
    raised.push_back({posts[post].x, height, posts[post].z});
    if (post + 1 < posts.size() && blocks[post] != blocks[post + 1])
      raised.push_back({posts[post + 1].x, height, posts[post + 1].z});
  }
  raised.insert(raised.end(), posts.begin() + last + 1, posts.end());
  return raised;
}

}  // namespace Fence
