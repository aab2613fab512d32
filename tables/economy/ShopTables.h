// The money, uniforms and emoticons of the shop.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Emoticon {
  FIELDS()
};

struct ShopEmoticonBasic {
  FIELDS()
};

struct ShopEmoticonSchedule {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

struct ShopGameMoney {
  FIELDS()
};

struct ShopGameMoneySchedule {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

struct ShopUniformBasic {
  FIELDS()
};

struct ShopUniformSchedule {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

}  // namespace QuintaroTable
