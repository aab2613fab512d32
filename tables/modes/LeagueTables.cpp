/*
 * Finds the band of a rank by its upper end, which needs ascending rows.
 */
#include "tables/modes/LeagueTables.h"

Row<QuintaroTable::GlobalRanking> GlobalRankingTable::FindData(int ranking) const {
  if (ranking == 0) return nullptr;
  // With bands ending at 10 and 100, rank 11 gets the second and rank 101 none.
  return First([&](const Record& band) { return band.Ranking >= ranking; });
}
