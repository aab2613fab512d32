/*
 * Joins the row of a shift's level with its basic row, and fails if that level has no row to take
 * the id from.
 */
#include "model/team/UserShiftData.h"

#include "engine/base/Format.h"
#include "tables/TableManager.h"

UserShiftData::UserShiftData(int basicId, int level, int count)
    : tableData(Tables().shiftTable.GetShift(basicId, level)),
      tableBasicData(Tables().shiftBasicTable[basicId]),
      basicId(basicId),
      level(level),
      count(count) {
  if (!tableData) Fail(Format("There is no shift {0} of level {1}", basicId, level));
  id = tableData->ShiftId;
}
