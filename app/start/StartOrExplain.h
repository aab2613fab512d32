// What a player sees when the game cannot even begin, as on a full disk.
#pragma once

#include <cstdint>

#include "engine/base/Action.h"

// With room to spare, what a first start writes: the patched tables, the settings and the local server's accounts.
constexpr uintmax_t RoomToStart = 16 << 20;

// Runs `start` if the data folder has that many bytes free. If it has not, or `start` throws, a dialog names the cause
// and offers to try again or to quit. `start` belongs to Nobody.
void StartOrExplain(Action<> start, uintmax_t room = RoomToStart);
