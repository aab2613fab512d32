// Who and what has to be in the picture for what a play is about, and how large.
#pragma once

#include <vector>

#include "match/cameras/Composition.h"
#include "match/cameras/PlayStory.h"

struct PlaySubject {
  // Of the picture. On the right is the HUD's small diamond.
  static constexpr Rect Part{{-0.85f, -0.8f}, {0.55f, 0.8f}};

  static PlaySubject Of(const PlayStory& story);
  // With the ball from far above on, as it comes toward a camera there.
  static PlaySubject OfFlyBefore(Vec3 eye);
  // A camera there looks home, past whoever goes for the fly, and has room for both.
  static bool IsFlyBefore(Vec3 eye);

  // The tightest that a camera there can do.
  Composition SeenFrom(Vec3 eye, float aspect) const;

  std::vector<Vec3> points;  // Everything that the picture holds; the first is where it is decided.
  float leastHeight;         // Below that many metres from top to bottom there it shows nothing more.
  float headroom = 0;  // The share of what is then to spare by which it all stands lower, for the people behind it.
  bool holdsTheBall = true;  // Its last two are the ball, soon and now. It stays, whatever does not fit.
};
