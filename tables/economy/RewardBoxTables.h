// Reward boxes, their slots, and the ticket that speeds them up.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct QuickDeliveryTicket {
  FIELDS()
};

struct RewardBox {
  FIELDS()
};

struct RewardBoxBasic {
  FIELDS()
};

struct RewardBoxClassRatio {
  FIELDS()
};

struct RewardBoxItem {
  FIELDS()
};

struct RewardBoxSlot {
  FIELDS()
};

struct RewardBoxStarPiece {
  FIELDS()
};

}  // namespace QuintaroTable
