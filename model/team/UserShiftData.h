// A defensive shift at one level, owned or not.
#pragma once

#include "tables/match/ShiftTables.h"

struct UserShiftData {
  UserShiftData(int basicId, int level, int count);

  bool IsOwn() const { return count > 0; }

  Row<QuintaroTable::Shift> tableData;
  Row<QuintaroTable::ShiftBasic> tableBasicData;
  int basicId;
  int id;  // Of its level's row.
  int level;
  int count;
};
