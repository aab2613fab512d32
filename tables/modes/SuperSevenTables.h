// The event of seven missions.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct SuperSeven {
  FIELDS()
};

struct SuperSevenReward {
  FIELDS()
};

}  // namespace QuintaroTable
