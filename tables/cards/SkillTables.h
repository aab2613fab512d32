// Not called by the game: GetSlotID.
// Skills, their kinds and their effects.
#pragma once

#include <map>
#include <string>

#include "tables/CardEnums.h"
#include "tables/Table.h"
#include "tables/cards/SkillEnums.h"

namespace QuintaroTable {

// A kind of skill: when it acts in a match, on whom, and how it is shown.
struct SkillBasic {
  int32_t SkillBasicId{};
  int32_t SkillInfoId{};
  Text SkillIcon;
  SkillGraphicEffect SkillGraphicEffectEnumId{};
  GraphicEffectDummyPostionType GraphicEffectDummyPostionEnumId{};  // unread
  int8_t SkillGroup{};  // 0 shows as a line of text, anything else as an alert
  int8_t SkillType{};
  bool ApplyType{};        // a penalty
  int8_t SetSlotEnumId{};  // SetSlotEnumType
  int8_t UiboardType{};    // the alert's board: 1 red, 2 purple, 3 green, 4 blue
  ApplyConditionType ApplyConditionEnumId{};
  int32_t ApplyConditionValue{};
  int8_t CheckTimingEnumId{};      // ApplyTimingType
  int8_t AppearConditionEnumId{};  // AppearConditionType
  int8_t AppearTimingEnumId{};     // AppearTimingType
  float AppeardelayTime{};         // seconds
  int8_t TargetEnumId{};           // TargetType
  int8_t TargetPositionType{};     // PositionType
  bool OpponentVisible{};
  int32_t CameraId{};  // 0 leaves the camera alone
  bool Enable{};       // unread
  FIELDS(SkillBasicId, SkillInfoId, SkillIcon, SkillGraphicEffectEnumId, GraphicEffectDummyPostionEnumId, SkillGroup,
         SkillType, ApplyType, SetSlotEnumId, UiboardType, ApplyConditionEnumId, ApplyConditionValue, CheckTimingEnumId,
         AppearConditionEnumId, AppearTimingEnumId, AppeardelayTime, TargetEnumId, TargetPositionType, OpponentVisible,
         CameraId, Enable)
};

// What a card holds: one level of a unique skill, or one star grade of an active skill at one rarity.
struct Skill {
  int32_t SkillId{};
  int32_t SkillDrawGroupId{};  // shared by the levels of a unique skill
  int32_t SkillBasicId{};
  int32_t SkillNameId{};
  int8_t Rarity{};
  int8_t StarGrade{};
  int8_t Level{};
  int32_t SkillEffectId{};
  float OperationProbability{};  // percent; 0 is always
  int8_t UiValueRound{};         // unread
  int32_t AbilityLevelUpGold{};  // these three are what it takes to reach this level
  int16_t AbilityLevelUpMissionType{};
  int16_t AbilityLevelUpMissionCount{};
  int32_t AbilityTitle{};
  int32_t AbilityLevelUpLink{};  // the next level's SkillId, 0 at the top
  bool Enable{};                 // unread
  FIELDS(SkillId, SkillDrawGroupId, SkillBasicId, SkillNameId, Rarity, StarGrade, Level, SkillEffectId,
         OperationProbability, UiValueRound, AbilityLevelUpGold, AbilityLevelUpMissionType, AbilityLevelUpMissionCount,
         AbilityTitle, AbilityLevelUpLink, Enable)
};

// A skill has all the rows of its SkillEffectId.
struct SkillEffect {
  int32_t SkillEffectId{};
  int8_t ApplyBattingType{};  // labels it: 1 power swing, 2 normal swing
  SkillEffectType SkillEffectTypeEnumId{};
  float Value{};          // what the match uses; never shown
  float UivalueKoJpTw{};  // what is shown where speeds are metric
  int8_t UivalueKoJpTwRound{};
  float UivalueUsEcdf{};
  int8_t UivalueUsEcdfround{};
  int32_t ValueNameId{};
  int32_t ValueUnitClassId{};  // a text with {0} for the number
  Text SkillEffectIcon;
  bool Enable{};  // unread
  FIELDS(SkillEffectId, ApplyBattingType, SkillEffectTypeEnumId, Value, UivalueKoJpTw, UivalueKoJpTwRound,
         UivalueUsEcdf, UivalueUsEcdfround, ValueNameId, ValueUnitClassId, SkillEffectIcon, Enable)
};

struct SkillChangeTicket {
  int32_t BasicId{};
  Text Resource;  // under Texture/CardThumbnail/
  int32_t NameId{};
  FIELDS(BasicId, Resource, NameId)
};

}  // namespace QuintaroTable

class SkillBasicTable : public DictionaryDataBase<QuintaroTable::SkillBasic, int32_t> {
 public:
  // What a card's active slot, 0 or 1, takes.
  static SetSlotEnumType GetSlotID(PlayerType card, int slot);

  List<Row<Record>> GetSkillListFromSlotID(SetSlotEnumType slot) const { return All(&Record::SetSlotEnumId, slot); }
};

class SkillTable : public DictionaryDataBase<QuintaroTable::Skill, int32_t> {
 public:
  // Unless exactly one row fits, it logs an error and gives none.
  Row<Record> GetSkillData(int groupId, int level) const;
  // By rising level, and by rising star grade.
  List<Row<Record>> GetAllLvSkill(int groupId) const;
  List<Row<Record>> GetAllGradeSkill(int basicId, int rarity) const;

  std::string GetSkillName(int basicId, int rarity) const;

 private:
  void OnReplaced() override { byGroup.clear(); }

  // Made at first use: every card of an account or a computer's team looks its skill up.
  mutable std::multimap<int, Row<Record>> byGroup;
};

class SkillEffectTable : public ListDataBase<QuintaroTable::SkillEffect> {
 public:
  List<Row<Record>> GetSkillEffects(int effectId) const { return All(&Record::SkillEffectId, effectId); }
  Row<Record> GetSkillEffect(int effectId) const { return First(&Record::SkillEffectId, effectId); }

  // "+1.5 mph", in the units of the player's language.
  static std::string GetSkillEffectValueString(const Row<Record>& effect);
};
