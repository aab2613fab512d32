// The season pass: its tiers, tasks and benefits.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct SuperPassBenefit {
  FIELDS()
};

struct SuperPassTask {
  FIELDS()
};

struct SuperPassTier {
  FIELDS()
};

}  // namespace QuintaroTable
