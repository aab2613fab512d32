// For giving a card a skill before its match.
#pragma once

#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

// The id of the first skill of that kind.
inline int SkillOfKind(int skillBasicId) {
  return Tables().skillTable.First(&QuintaroTable::Skill::SkillBasicId, skillBasicId)->SkillId;
}
