// Clubs: their grades, sizes, positions and news.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct ClubAttendance {
  FIELDS()
};

struct ClubCpGet {
  FIELDS()
};

struct ClubEditCost {
  FIELDS()
};

struct ClubExtend {
  FIELDS()
};

struct ClubGrade {
  FIELDS()
};

struct ClubNews {
  FIELDS()
};

struct ClubPosition {
  FIELDS()
};

}  // namespace QuintaroTable
