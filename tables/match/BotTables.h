// How the computer swings and pitches.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct BotBattingAngleX {
  FIELDS()
};

struct BotBattingAngleY {
  FIELDS()
};

struct BotBattingStZoneSwing {
  FIELDS()
};

struct BotPitchingStZoneBall {
  FIELDS()
};

struct BotPitchingStZoneStrike {
  FIELDS()
};

struct BotStrikeZone {
  FIELDS()
};

}  // namespace QuintaroTable
