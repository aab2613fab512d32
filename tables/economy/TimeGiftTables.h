// The gifts that come with time.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct TimeGiftBasic {
  FIELDS()
};

struct TimeGiftItem {
  FIELDS()
};

}  // namespace QuintaroTable
