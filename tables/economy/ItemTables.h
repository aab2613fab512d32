// The catalogue of items, and what a new player starts with.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ItemManageList {
  FIELDS()
};

struct StartingItem {
  FIELDS()
};

struct StartingUniform {
  FIELDS()
};

}  // namespace QuintaroTable
