// The three scenes of the game. A state's name is its scene's.
#pragma once

#include "engine/base/Enum.h"

ENUM(GameState, int32_t, None = -1, Title, Lobby, InGame)
