// The items that a match uses up.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ConsumableItemBasic {
  FIELDS()
};

struct ConsumableItemEffect {
  FIELDS()
};

struct ConsumableItemGoods {
  FIELDS()
};

}  // namespace QuintaroTable
