// Not called by the game: FenceCollisionCheck, Raised.
// A fence as its posts, clockwise from above, each with the fence's height in y. Segment k joins post k to the next.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/base/Geometry.h"

namespace Fence {

using Posts = std::span<const Vec3>;

struct Crossing {
  int segment = 0;
  bool over = false;  // The move clears it.
};

// Which side of a segment a point is on: 1 to its right, -1 to its left, 0 before its start or far beyond its end.
int SideOf(Vec3 from, Vec3 to, Vec3 point);
// Nothing for a move that ends inside. It is the flight's test: the height is that at the move's end.
std::optional<Crossing> Check(Posts posts, Vec3 before, Vec3 pos, int skippedSegment = -1);

// The exact test: where the ray through the two points meets a wall, or the air above it.
struct Collision : Crossing {
  Vec3 point;
};
std::optional<Collision> FenceCollisionCheck(Posts posts, Vec3 before, Vec3 pos);

// The posts from `first` to `last`, each raised by its number of blocks, with upright edges between unequal ones.
inline constexpr float BlockHeight = 3;
std::vector<Vec3> Raised(Posts posts, std::span<const int> blocks, int first, int last);

}  // namespace Fence
