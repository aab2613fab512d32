// The prices and chances of getting, changing and raising skills.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct SkillOperateAbilityLevelUp {
  FIELDS()
};

struct SkillOperatePlayerSkill {
  FIELDS()
};

struct SkillOperatePlayerSkillGet {
  FIELDS()
};

struct SkillOperatePlayerSkillSlotOpen {
  FIELDS()
};

}  // namespace QuintaroTable
