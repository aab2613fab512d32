// The side on which a card's details stand. Their notes open toward the other one.
#pragma once

#include "engine/base/Enum.h"

ENUM(E_UIPOS, int32_t, LEFT, RIGHT)
