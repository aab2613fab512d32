// The end of a match that nobody has played, and that no battle server knows.
#pragma once

#include "protocol/battle/ClubBattleMessages.h"
#include "protocol/battle/GameEndMessages.h"

namespace Stage {

// Both from the lobby, with the player at home. They run the App's frames until the end screen has opened.
void EndLeagueMatch(const ZezBattle::GameEndResult& result);
void EndClubMatch(const ZezClubBattle::GameEndResult& result);

}  // namespace Stage
