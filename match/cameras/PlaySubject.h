// Who and what has to be in the picture for what a play is about, and how large.
#pragma once

#include <vector>

#include "match/cameras/Composition.h"
#include "match/cameras/PlayStory.h"

struct PlaySubject {
  // Of the picture. On the right is the HUD's small diamond.
  static constexpr Rect Part{{-0.85f, -0.8f}, {0.55f, 0.8f}};
  static constexpr float WidestLens = 58;

  static PlaySubject Of(const PlayStory& story);
  // All of its way down is in the picture, or only the last of it.
  static PlaySubject OfFly(bool withWholeWay);
  // The first, as it will probably be after so many steps.
  static PlaySubject OfFlyIn(int steps);

  // The tightest that a camera there can do.
  Composition SeenFrom(Vec3 eye, float aspect, float widest = WidestLens) const;

  std::vector<Vec3> points;  // Everything that the picture holds; the first is where it is decided.
  float leastHeight;         // Below that many metres from top to bottom there it shows nothing more.
  float headroom = 0;  // The share of what is then to spare by which it all stands lower, for the people behind it.
  bool holdsTheBall = true;  // Its last two points stay, whatever does not fit: mostly the ball, soon and now.
};
