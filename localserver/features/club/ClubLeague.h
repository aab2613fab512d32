// The club league, as the rest of the server sees it.
#pragma once

#include "localserver/rules/Rivals.h"
#include "protocol/core/ClubEnums.h"

namespace LocalServer {

// The roster is built on Monday, there is a round a day to Saturday, and on Sunday the ranks are told.
ConfrontationState LeaguePhase(DateTime now);
// This week's, by the clubs' numbers.
std::vector<Placing> LeagueRanking(Call& call);
// Of a week that has ended, for the account's club.
bool HasLeagueReward(Call& call);

}  // namespace LocalServer
