// The ball of a play as whoever watches it follows it: who has it or gets it, and where it is about to be.
#pragma once

#include "engine/base/Geometry.h"
#include "tables/CardEnums.h"

constexpr Vec3 OnGround(Vec3 point) { return {point.x, 0, point.z}; }

namespace TheBall {

bool IsHeld();
bool IsThrown();
bool IsThrowNear();  // Until then it is its way that is worth seeing.

// Who has it, or else is to have it next; or NONE.
DefencePosition Man();
int StepsToTheCatch();  // Until somebody is to have the loose ball.

Vec3 Place();      // Also in the hand of whoever holds it.
Vec3 PlaceSoon();  // When the picture has followed it. A throw shows as he winds up.

// Of a fly: where it comes down, meets the fence or leaves the park. The second is on the ground.
Vec3 EndOfFly();
Vec3 Landing();
int StepsToLanding();

}  // namespace TheBall
