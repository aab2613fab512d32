// Where the fielders stand, by formation and stadium.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ShiftPosition {
  FIELDS()
};

struct ShiftSituation {
  FIELDS()
};

struct ShiftStadium {
  FIELDS()
};

}  // namespace QuintaroTable
