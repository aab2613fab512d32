// The skill slots of a card: what may stand in them, and when it opens.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct BatterPlayerSkillOffenseGroup {
  FIELDS()
};

struct BatterPlayerSkillUtilityGroup {
  FIELDS()
};

struct BatterSkillOpenCountSet {
  FIELDS()
};

struct PitcherPlayerSkillBallGroup {
  FIELDS()
};

struct PitcherPlayerSkillPitchingGroup {
  FIELDS()
};

struct PitcherSkillOpenCountSet {
  FIELDS()
};

struct SkillOpenCountSet {
  FIELDS()
};

}  // namespace QuintaroTable
