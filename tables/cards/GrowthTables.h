// How a card grows: experience, upgrades, stars, and what opens on the way.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ContentsOpen {
  FIELDS()
};

struct PlayerXp {
  FIELDS()
};

struct PlayerXpFill {
  FIELDS()
};

struct PlayerXpFillCost {
  FIELDS()
};

struct PlayerXpGet {
  FIELDS()
};

struct Promote {
  FIELDS()
};

struct StarPiece {
  FIELDS()
};

struct Upgrade {
  FIELDS()
};

}  // namespace QuintaroTable
