// The weekly league and the seasons' two rankings, among the rivals. No game, no rank.
#pragma once

#include "localserver/rules/Prize.h"
#include "protocol/core/PlayerEnums.h"

namespace LocalServer {

// One league game of the call's account. Trophies that it has lost do not count.
void CountInRankings(Call& call, WinLoseType outcome, int32_t trophiesWon);

// A row of the table of ranking rewards.
List<Prize> RankingPrizes(int32_t rewardId);

}  // namespace LocalServer
