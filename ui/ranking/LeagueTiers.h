// What the weekly league pays: to each of the first three, and then to the best tenth, half, and everyone.
#pragma once

#include "engine/base/Numbers.h"
#include "protocol/league/RankingRecords.h"

struct LeagueTier {
  int range;  // A place, or the best so many percent.
  bool isPercent;
  List<Ref<Zez::Item>> Zez::MyLeagueRewardInfo::*items;
};

inline constexpr LeagueTier LeagueTiers[] = {
    {1, false, &Zez::MyLeagueRewardInfo::Rewards1st},
    {2, false, &Zez::MyLeagueRewardInfo::Rewards2nd},
    {3, false, &Zez::MyLeagueRewardInfo::Rewards3rd},
    {10, true, &Zez::MyLeagueRewardInfo::RewardsTop10Percent},
    {50, true, &Zez::MyLeagueRewardInfo::RewardsTop50Percent},
    {100, true, &Zez::MyLeagueRewardInfo::RewardsTop100Percent},
};

// Of a place that lies at so many percent of the league.
inline const LeagueTier& LeagueTierOf(int rank, float percent) {
  if (rank >= 1 && rank <= 3) return LeagueTiers[rank - 1];
  const int rounded = RoundHalfEven(percent);
  return LeagueTiers[rounded <= 0 || rounded > 50 ? 5 : rounded > 10 ? 4 : 3];
}
