// The card packs that are given as rewards.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct RewardCardBasic {
  FIELDS()
};

struct RewardCardClassRatio {
  FIELDS()
};

struct RewardCardItem {
  FIELDS()
};

struct RewardCardRarityRatio {
  FIELDS()
};

struct RewardCardSelectBasic {
  FIELDS()
};

struct RewardStarPieceItem {
  FIELDS()
};

}  // namespace QuintaroTable
