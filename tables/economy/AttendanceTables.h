// The rewards for coming back.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Attendance {
  FIELDS()
};

struct LongTermAttendance {
  FIELDS()
};

struct LongTermAttendanceBasic {
  FIELDS()
};

}  // namespace QuintaroTable
