// Not called by the game: GetBallFrameDetail.
// A throw in numbers: how hard and how high a fielder throws, how long it takes, how true it is and where it is taken.
#pragma once

#include "match/fielding/Fielder.h"

namespace Fielding {

inline constexpr float TOSS_DIS = 8;  // Shorter throws are tossed.

// Metres a second, with or without what his skills add.
float GetPower(const FieldPlayer& thrower, bool skill);
// The elevation, in degrees.
int GetThrowBallAngleY(const FieldPlayer& thrower, float dis, bool tossCheck, bool laser);
// The steps of its flight, at the elevation that he would choose or at a given one. Skills do not count.
int GetBallFrame(const FieldPlayer& thrower, float dis);
int GetBallFrame(const FieldPlayer& thrower, float dis, float angleY);

// Where a throw that is aimed at the target goes. Draws from the match's list.
Vec3 SpreadThrow(const FieldPlayer& thrower, Vec3 target, float dis, float throwAngle);

// Just after the release: where, when and how m_ballTakerTemp takes the ball, and whether he holds it.
void SetBallTake(Vec3 releasePoint, const FieldPlayer& thrower);

// The frame at which the ball in play is within a metre of that point, sought from its bounce.
int GetBallFrameDetail(Vec3 throwingPos, Vec3 ballTakePos);

}  // namespace Fielding
