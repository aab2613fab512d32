// Not called by the game.
// Tears every singleton down and asks for the title.
#pragma once

#include "engine/scene/App.h"

namespace Restarter {

void Restart();

inline PerApp<bool> restarter;

}  // namespace Restarter
