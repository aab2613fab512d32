// A shot that films a play as a camera operator would: it keeps the ball in the picture together with the place to
// which it is going, and zooms in as the two come together.
#pragma once

#include "match/cameras/Composition.h"
#include "match/cameras/InGameVirtualCamera.h"

class PlayShot : public InGameVirtualCamera {
 public:
  void OnShow() override;
  void Track(float seconds) override;
  void Fill(Layout& layout) override;

  // Unless it follows somebody, it leaves its place by these shares of the play's distance from home plate: across
  // the field, upward, and out into it.
  Vec3 dolly;
  float leastHeight = 12;  // Metres that the picture shows at least, where the play is.

 private:
  Vec3 Station(Vec3 ball) const;

  std::optional<Vec3> place;  // The layout's.
  Vec3 goal;                  // It glides from one fielder to the next.
  Composition composition;
};
