// Aiming by a drag, for the pitcher and the batter alike: the aim moves on the screen as far as the finger does.
#pragma once

#include "engine/base/Geometry.h"

namespace Aim {

// The point at the depth of `base` that is seen so many pixels beside it.
Vec3 Dragged(Vec3 base, Vec2 pixels);
// How far that drag pulls the knob of a pad, in the HUD's units.
Vec2 Knob(Vec2 pixels);
// The nearest point that is no further than `reach` from the centre, across and in height.
Vec3 Within(Vec3 point, Vec3 centre, Vec2 reach);

}  // namespace Aim
