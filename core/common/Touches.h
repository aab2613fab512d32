// Not called by the game.
// Where the player's finger is.
#pragma once

#include "engine/base/Geometry.h"

namespace Common {

// In pixels, of the newest finger that is moving or resting; zero when there is none.
Vec3 GetMovePosition();

}  // namespace Common
