// The weekly league and the rankings.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct GlobalRanking {
  FIELDS()
};

struct MyLeagueChannel {
  FIELDS()
};

struct MyLeagueGrade {
  FIELDS()
};

struct MyLeagueGradeBonus {
  FIELDS()
};

struct RankingReward {
  FIELDS()
};

struct WorldRanking {
  FIELDS()
};

}  // namespace QuintaroTable
