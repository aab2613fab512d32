// The boxes of the shop.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ShopBox {
  FIELDS()
};

struct ShopBoxBasic {
  FIELDS()
};

struct ShopBoxItem {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

struct ShopBoxItemClassRatio {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

struct ShopBoxItemPositionRatio {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

struct ShopBoxScadule {
  FIELDS()
};

struct ShopBoxSchedule {
  FIELDS()
};

}  // namespace QuintaroTable
