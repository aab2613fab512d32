// Achievements and their steps.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Achievement {
  FIELDS()
};

struct AchievementBasic {
  FIELDS()
};

}  // namespace QuintaroTable
