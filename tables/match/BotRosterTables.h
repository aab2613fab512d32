// The computer's players.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Bot {
  FIELDS()
};

struct BotList {
  FIELDS()
};

struct BotPitchingPattern {
  FIELDS()
};

struct BotStatus {
  FIELDS()
};

}  // namespace QuintaroTable
