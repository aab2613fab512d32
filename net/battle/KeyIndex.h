#pragma once

#include "engine/base/Enum.h"

// The slots of a connection's key chain. The game server hands Common out, the battle server Remote at the sign-in, and
// Group1 with the match. None and Group2 stay empty.
ENUM(KeyIndex, int32_t, None, Common, Remote, Group1, Group2, Max)
