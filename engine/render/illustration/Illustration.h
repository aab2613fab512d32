// A mesh drawn as an illustrator would: a few soft tones, coloured shadows, a rim of light and a line of ink.
// Plain data that needs no graphics card, so any thread may paint it.
#pragma once

#include <vector>

#include "engine/paint/Image.h"
#include "engine/render/Mesh.h"

class Illustration {
 public:
  // The triangles are in metres, as the eye sees them: that is at the origin, and looks along z. A pixel has its
  // vertices' colour times the picture's.
  void Add(const Mesh& triangles, Image picture);

  // Where a point is seen: x and y from -0.5 at the top left to 0.5, and in z how long a metre is there.
  Vec3 Project(Vec3 point) const;
  // Square, and transparent where there is nothing.
  Image Paint(int side) const;

  float zoom = 1;      // How much of the picture a metre fills from a metre away.
  Vec2 centre;         // Where the eye's own direction is seen.
  Vec3 subject;        // Shadows are cast within an arm's length of it.
  Color rim;           // The light from behind.
  float litSide = -1;  // The main light comes from the left at -1, from the right at 1.

 private:
  friend class Illustrator;

  Mesh mesh;  // A vertex's `tint` says which picture it has.
  std::vector<Image> pictures;
};
