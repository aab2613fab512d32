/*
 * Finds the price row for a reroll or a repeated change, where one row can cover a whole range of
 * points or counts.
 */
#include "tables/cards/StatusTables.h"

using QuintaroTable::BonusStatusReset;
using QuintaroTable::ResetCost;

Row<BonusStatusReset> BonusStatusResetTable::GetData(int rarity, int bonusPoints) const {
  // Rising order makes the first match the tightest: with ranges 10, 20 and 30, 12 points find the
  // row of 20, and 31 find none.
  return SortedBy(&Record::BonusStatusRange, &Record::Rarity, rarity).Find([&](const Row<Record>& row) {
    return row->BonusStatusRange >= bonusPoints;
  });
}

Row<ResetCost> ResetCostTable::GetResetData(int type, int count) const {
  const Row<Record> last = GetMaxCountData(GetResetList(type));
  if (last && count >= last->ResetCount) return last;
  // Below the highest count, a change needs a row with exactly its own number.
  return First(&Record::ResetType, type, &Record::ResetCount, count);
}

Row<ResetCost> ResetCostTable::GetMaxCountData(const List<Row<Record>>& rows) {
  Row<Record> highest;
  for (const Row<Record>& row : rows) {
    // Starting from -1 lets a row with count 0 win too; no rows give null.
    if (row->ResetCount > (highest ? highest->ResetCount : -1)) highest = row;
  }
  return highest;
}
