// The end of a league match that nobody has played, and that no battle server knows.
#pragma once

#include "protocol/battle/GameEndMessages.h"

namespace Stage {

// From the lobby, with the player at home. It runs the App's frames until the end screen has opened.
void EndLeagueMatch(const ZezBattle::GameEndResult& result);

}  // namespace Stage
