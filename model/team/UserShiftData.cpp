#include "model/team/UserShiftData.h"

#include "tables/TableManager.h"

UserShiftData::UserShiftData(int basicId, int level, int count)
    : tableData(Tables().shiftTable.GetShift(basicId, level)),
      tableBasicData(Tables().shiftBasicTable[basicId]),
      basicId(basicId),
      id(tableData->ShiftId),
      level(level),
      count(count) {}
