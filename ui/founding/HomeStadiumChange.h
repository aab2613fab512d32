// Lets the player move the team to another stadium.
#pragma once

#include "engine/base/Action.h"

// Runs `moved` when the server has agreed. Choosing the present home counts as a move.
void ChangeHomeStadium(Action<> moved);
