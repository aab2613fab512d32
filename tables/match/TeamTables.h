// Preset teams and matchmaking. The client loads them and reads none.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Matching {
  FIELDS()
};

struct MatchingPool {
  FIELDS()
};

struct Team {
  FIELDS()
};

}  // namespace QuintaroTable
