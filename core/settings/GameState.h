// The three scenes of the game. A state's name is its scene's.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/App.h"

ENUM(GameState, int32_t, None = -1, Title, Lobby, InGame)

// The scene that the client is in. The ControllerManager keeps it.
inline PerApp<GameState> currentGameState{GameState::Title};
