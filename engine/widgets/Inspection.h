// Looks over what is on the screen as a careful tester would, and logs each Flaw as an error. It runs no frame and
// leaves everything as it was. README.md says what counts and what is exempt.
#pragma once

#include <array>
#include <limits>

#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"

namespace Inspection {

// 16:9, 4:3 and 21:9.
inline constexpr std::array<Vec2, 3> Shapes{Vec2{1600, 900}, Vec2{1200, 900}, Vec2{2100, 900}};

// The game says from which depth on a screen is meant to lie over others. Two below it must keep off each other.
inline PerApp<int> popupDepth{std::numeric_limits<int>::max()};

// At the display's shape; if that is 16:9, also as it would be with the window dragged to the other two.
void Run();

// The part of it that needs nothing to be shown.
void LookForStandIns(const SceneObject& root);

}  // namespace Inspection
