// What a league match pays, and what it costs.
#pragma once

#include "localserver/battle/Competition.h"

namespace LocalServer {

BySide<Ref<BattleMessage>> SettleLeagueMatch(Competition::Calls& calls, const MatchBook& book, const Verdict& verdict);

}  // namespace LocalServer
