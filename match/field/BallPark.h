// Not called by the game: SetFenceHigh, DestroyFenceBlock.
// The field that every play is measured against, in metres: home plate at the origin, +z to centre field, +x to the
// first-base side. A heading is in degrees from +x toward +z, so the foul lines lie at 45 and 135.
#pragma once

#include "engine/base/Geometry.h"
#include "match/field/Fence.h"
#include "model/baseball/Bases.h"
#include "protocol/core/PlayerEnums.h"

namespace BallPark {

inline constexpr float BASE_DISTANCE = 27.432f;
inline constexpr float MOUND_DISTANCE = 18.44f;
inline constexpr float MOUND_HEIGHT = 0.28f;
inline constexpr float BALLPARK_FOUL_ANGLE = 45;
inline constexpr float BALLPARK_BOTTOM_H = 0;
inline constexpr Vec3 m_moundPosition{0, 0, MOUND_DISTANCE};

// Takes the fence of the stadium that has been loaded.
void SetBallPark();

// NoBase is home plate.
Vec3 GetBasePos2(int base);
// Where that side leaves the field.
Vec3 DockOutPos(Zez::HomeAway side);
float GetBottomHeight(Vec3 point);
// Clay, or the track along the fence; else it is grass. Only for what is seen.
bool IsClay(Vec3 point);
// -1 for a point that touches none of the three bags; else 1 on the bag's third-base side, and 0 on the other.
int CollisionBase(Vec3 point);

Fence::Posts FencePoints();
// -1 for a move that stays inside; else the segment that it hits, or OverFence more for the one that it clears.
inline constexpr int OverFence = 100;
int Fence_check(Vec3 before, Vec3 pos, int exFence = -1);

// Puts a block on the fence at that post, if the stadium has one for it. The second takes all blocks off.
void SetFenceHigh(int fenceIdx);
void DestroyFenceBlock();

}  // namespace BallPark
