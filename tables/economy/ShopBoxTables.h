// The boxes of the shop. No screen reads these tables: the shop sells from the server's catalogue.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct ShopBox {
  FIELDS()
};

struct ShopBoxBasic {
  int32_t ShopBoxBasicId{};
  Text BoxResource;
  ::Zez::BoxType BoxType{};
  FIELDS(ShopBoxBasicId, BoxResource, BoxType)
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

// Two tables, each with a file of its own.
struct ShopBoxScadule {
  FIELDS()
};

struct ShopBoxSchedule {
  FIELDS()
};

}  // namespace QuintaroTable
