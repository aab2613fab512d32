/*
 * Gathers the rows of one mission type into a map keyed by step.
 */
#include "tables/modes/SuperSevenTables.h"

Map<int, Row<QuintaroTable::SuperSeven>> SuperSevenTable::GetStepDatas(Zez::MissionType type) const {
  auto steps = Map<int, Row<Record>>::Empty();
  for (const Row<Record>& row : All(&Record::MissionType, type)) {
    // Rows come in table order, so skipping a step already present keeps its earliest row.
    if (!steps.Contains(row->Step)) steps.Add(row->Step, row);
  }
  return steps;
}
