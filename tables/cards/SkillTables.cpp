/*
 * Answers lookups on the rows of skills and their effects. Lookups by level go through byGroup, an
 * index by SkillDrawGroupId that GetAllLvSkill fills on first use and OnReplaced empties;
 * GetSkillData narrows that method's result to one level. The other lookups match columns
 * directly, and the string methods join a row's numbers with texts looked up by id.
 */
#include "tables/cards/SkillTables.h"

#include "core/common/Maths.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "tables/SysMessageTable.h"
#include "tables/pack/Vocabulary.h"

using QuintaroTable::Skill;

TABLE_VOCABULARY(SkillType);
TABLE_VOCABULARY(SetSlotEnumType);
TABLE_VOCABULARY(TargetType);
TABLE_VOCABULARY(ApplyTimingType);
TABLE_VOCABULARY(AppearConditionType);
TABLE_VOCABULARY(AppearTimingType);
TABLE_VOCABULARY(Zez::AbilityLevelUpMissionType);

SetSlotEnumType SkillBasicTable::GetSlotID(PlayerType card, int slot) {
  using enum SetSlotEnumType;
  // For a pitcher every slot but 1 gives SetSlot_Pitching, while other cards get None for a slot
  // that is neither 0 nor 1.
  if (card == PlayerType::Pitcher) return slot == 1 ? SetSlot_BallControl : SetSlot_Pitching;
  if (slot == 0) return SetSlot_Offense;
  return slot == 1 ? SetSlot_Utility : None;
}

Row<Skill> SkillTable::GetSkillData(int groupId, int level) const {
  const List<Row<Skill>> found =
      GetAllLvSkill(groupId).FindAll([level](const auto& row) { return row->Level == level; });
  // Two rows of one level are refused just like none, so a caller must be ready for null in both
  // cases.
  if (found.Count() == 1) return found[0];
  Log::Error(Format("NotFount SkillData GropID:{0},Lv:{1}", groupId, level));
  return nullptr;
}

List<Row<Skill>> SkillTable::GetAllLvSkill(int groupId) const {
  // An empty index means it has not been built since the last replacement, so clearing it is
  // enough to have it made again.
  if (byGroup.empty()) {
    for (const Row<Skill>& row : All()) byGroup.emplace(row->SkillDrawGroupId, row);
  }
  auto found = List<Row<Skill>>::Empty();
  for (auto [at, end] = byGroup.equal_range(groupId); at != end; ++at) found.Add(at->second);
  // The index is ordered by group alone, so the levels still have to be sorted.
  found.Sort([](const Row<Skill>& a, const Row<Skill>& b) { return a->Level < b->Level; });
  return found;
}

List<Row<Skill>> SkillTable::GetAllGradeSkill(int basicId, int rarity) const {
  // The first column sets the order, and the pairs after it pick the rows.
  return SortedBy(&Skill::StarGrade, &Skill::SkillBasicId, basicId, &Skill::Rarity, rarity);
}

std::string SkillTable::GetSkillName(int basicId, int rarity) const {
  const Row<Skill> skill = First(&Skill::SkillBasicId, basicId, &Skill::Rarity, rarity);
  // The first row that fits gives the name, whatever its star grade or level.
  return TextOf(skill ? skill->SkillNameId : +SysMessageType::Common_Unknown);
}

std::string SkillEffectTable::GetSkillEffectValueString(const Row<Record>& effect) {
  const std::string number = LanguageSettings::IsKmType()
                                 ? Common::GetFloatValueToString(effect->UivalueKoJpTw, effect->UivalueKoJpTwRound)
                                 : Common::GetFloatValueToString(effect->UivalueUsEcdf, effect->UivalueUsEcdfround);
  // The number is already text here, so the unit's text decides only what stands around it.
  return Format(TextOf(effect->ValueUnitClassId), number);
}
