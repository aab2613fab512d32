// Profile pictures and team logos.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Logo {
  FIELDS()
};

struct ProfilePicture {
  FIELDS()
};

}  // namespace QuintaroTable
