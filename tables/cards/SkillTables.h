// Skills, their kinds and their effects.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct Skill {
  FIELDS()
};

struct SkillBasic {
  FIELDS()
};

struct SkillChangeTicket {
  FIELDS()
};

struct SkillEffect {
  FIELDS()
};

}  // namespace QuintaroTable
