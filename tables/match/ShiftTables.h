// The defensive formations and their bonuses.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Shift {
  FIELDS()
};

struct ShiftBasic {
  FIELDS()
};

struct ShiftEffect {
  FIELDS()
};

struct ShiftUpstatus {
  FIELDS()
};

}  // namespace QuintaroTable
