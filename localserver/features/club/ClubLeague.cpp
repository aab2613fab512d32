#include "localserver/features/club/ClubLeague.h"

#include "localserver/features/club/Club.h"

namespace LocalServer {

ConfrontationState LeaguePhase(DateTime) { return ConfrontationState::None; }
std::vector<Placing> LeagueRanking(Call&) { return {}; }
bool HasLeagueReward(Call&) { return false; }

}  // namespace LocalServer
