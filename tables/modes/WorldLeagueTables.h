// The world league and its teams.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct WorldLeagueBasic {
  FIELDS()
};

struct WorldLeagueTeam {
  FIELDS()
};

}  // namespace QuintaroTable
