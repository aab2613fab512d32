// What a fielder does with the ball in his hand: he tags, he throws, or the play is over.
#pragma once

#include "match/fielding/Fielder.h"

struct STRunner;

namespace Fielding {

// When the ball can be at each base, and then the base to play. The runners choose their targets in between.
void SetCheckBaseFrame();
void SetThrowBase();

// The decision after the catch of a loose ball, and every later one.
void BaseTagCheck(const stCatchAniInfo& plan);
void BaseTagCheck2(FieldPlayer& holder);

// Makes him the thrower. The catch is the one that he throws out of, and its angle the way that he ran for it.
void SetThrowBall(Vec3 start, Vec3 target, FieldPlayer& thrower, FieldPlayer& receiver,
                  FielderCatchingType catchType = FielderCatchingType::NormalCatch, float catchAngle = 0);

// No base is left to play: on to the next batter or the other side, and everybody stops. False after the third out.
bool EndPlay();
// Absent when all are out or home.
const STRunner* FirstLiveRunner();

}  // namespace Fielding
