// Trophy classes and user levels.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Class {
  FIELDS()
};

struct RewardTrophy {
  FIELDS()
};

struct UserLv {
  FIELDS()
};

struct UserLvReward {
  FIELDS()
};

}  // namespace QuintaroTable
