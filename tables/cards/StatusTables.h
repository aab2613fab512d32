// The limits of stats, the bonus stats of a level, and what rerolling them costs.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct BatterBonusStatusSelect {
  FIELDS()
};

struct BatterMaxStatus {
  FIELDS()
};

struct BonusStatusReset {
  FIELDS()
};

struct PitcherBonusStatusSelect {
  FIELDS()
};

struct PitcherMaxStatus {
  FIELDS()
};

struct ResetCost {
  FIELDS()
};

struct StatusResetTicket {
  FIELDS()
};

}  // namespace QuintaroTable
