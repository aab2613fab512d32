// The cards: who each batter and pitcher is, and their stats at every level.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Batter {
  FIELDS()
};

struct BatterBasic {
  FIELDS()
};

struct Pitcher {
  FIELDS()
};

struct PitcherBasic {
  FIELDS()
};

}  // namespace QuintaroTable
