// The stadiums, their playable variants, and the choice of a home.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ClassStadiumSelect {
  FIELDS()
};

struct HomeStadiumSet {
  FIELDS()
};

struct StadiumBasic {
  FIELDS()
};

struct StadiumResource {
  FIELDS()
};

}  // namespace QuintaroTable
