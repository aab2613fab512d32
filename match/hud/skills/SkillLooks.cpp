/*
 * Looks up a skill's icon and the wording of its effects in the tables, and tells whether two
 * skills in play are the same.
 */
#include "match/hud/skills/SkillLooks.h"

#include "model/cards/InGameSkill.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"

std::string IconOfSkill(const QuintaroTable::Skill& skill) {
  return Tables().skillBasicTable[skill.SkillBasicId]->SkillIcon;
}

std::string EffectsOfSkill(const QuintaroTable::Skill& skill, std::string_view between) {
  std::string effects;
  for (const auto& effect : Tables().skillEffectTable.GetSkillEffects(skill.SkillEffectId)) {
    // The separator goes before each effect but the first. A skill without effects gives an empty
    // string.
    if (!effects.empty()) effects += between;
    effects += TextOf(effect->ValueNameId) + " " + SkillEffectTable::GetSkillEffectValueString(effect);
  }
  return effects;
}

bool IsSameSkill(const InGameSkill& one, const InGameSkill& other) {
  // The cards are compared only if the skill ids are equal, and both must then still exist, since
  // their ids are read straight through the lock.
  return one.skill->SkillId == other.skill->SkillId && one.master.Lock()->basicId == other.master.Lock()->basicId;
}
