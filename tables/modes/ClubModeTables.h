// What clubs play together and against each other.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ConfrontationRanking {
  FIELDS()
};

struct CooperationRanking {
  FIELDS()
};

struct CooperationTeam {
  FIELDS()
};

}  // namespace QuintaroTable
