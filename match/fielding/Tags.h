// Where and how the ball's holder puts a runner out himself.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

struct TagPlan {
  Vec3 pos;  // What he runs at. It may lie beyond the tag, so that he does not slow down.
  int frame = 0;
  int angle = 0;
  bool touchesBase = false;
};

// His way to the runner who heads for that base, or to the base.
TagPlan PlanTag(const FieldPlayer& holder, int base);
bool TouchesBag(const FieldPlayer& fielder, int base);
// With the ball in hand he has whoever is forced to the bag that he touches. False if that is nobody.
bool CallForces(const FieldPlayer& holder);

void AdoptTag(const TagPlan& tag);
inline void SetTagTargetPos(const FieldPlayer& holder, int base) { AdoptTag(PlanTag(holder, base)); }

// He runs at the runner, or waits for him.
void SetTagType(const FieldPlayer& holder);
// Turns him from a catch to the runner who comes to that base.
void SetTagAni(FieldPlayer& holder, int coverBase);

}  // namespace Fielding
