// The weekly league and the seasons' two rankings, among the rivals. No game, no rank.
#pragma once

#include "localserver/rules/Prize.h"
#include "protocol/core/PlayerEnums.h"

namespace LocalServer {

// One league game of the call's account. Trophies that it has lost do not count.
void CountInRankings(Call& call, WinLoseType outcome, int32_t trophiesWon);

// Of a player or a rival, in this season. The rank is 0 for who has not played in it.
int32_t GlobalRankOf(Call& call, int64_t suid);
bool IsNationalPlayer(Call& call, int64_t suid);

// A row of the table of ranking rewards.
List<Prize> RankingPrizes(int32_t rewardId);

}  // namespace LocalServer
