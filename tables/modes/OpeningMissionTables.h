// The missions that a new player starts with.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct OpeningMission {
  FIELDS()
};

struct OpeningMissionPitchingBall {
  FIELDS()
};

}  // namespace QuintaroTable
