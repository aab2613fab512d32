// The prices and chances of getting, changing and raising skills.
#pragma once

#include "tables/Table.h"

ENUM(SkillOperation, int8_t, None, Draw, Equip, Change, Restore, ChangeTickets)

namespace QuintaroTable {

struct SkillOperatePlayerSkill {
  SkillOperation SkillOperationType{};
  int8_t Rarity{};
  int8_t StarGrade{};  // of the skill that is drawn; 0 in a price row
  int8_t Class{};
  int8_t ItemType{};
  float Value{};          // a chance in percent, a price, or a number of tickets
  int8_t UiValueRound{};  // unread
  FIELDS(SkillOperationType, Rarity, StarGrade, Class, ItemType, Value, UiValueRound)
};

// The star grades of the skills that a card of a star grade draws.
struct SkillOperatePlayerSkillGet {
  int8_t PlayerStarGrade{};
  int8_t SkillStarGradeMin{};
  int8_t SkillStarGradeMax{};
  FIELDS(PlayerStarGrade, SkillStarGradeMin, SkillStarGradeMax)
};

// The card level at which a level of the unique skill is announced.
struct SkillOperateAbilityLevelUp {
  int8_t AbilitySkillLevel{};
  int8_t PlayerLv{};
  FIELDS(AbilitySkillLevel, PlayerLv)
};

// Unread: slots open by ContentsOpen.
struct SkillOperatePlayerSkillSlotOpen {
  int32_t PositionType{};
  int32_t Slot{};
  int32_t PlayerLv{};
  FIELDS(PositionType, Slot, PlayerLv)
};

}  // namespace QuintaroTable

class SkillOperatePlayerSkillTable : public ListDataBase<QuintaroTable::SkillOperatePlayerSkill> {
 public:
  // In whole percent, 0 without a row. It takes the first row of that rarity and grade, whatever its operation.
  int SkillGetRate(int rarity, int grade) const;

  Row<Record> GetSkillEquipCost(int rarity, int getClass) const;
  Row<Record> GetSkillChangeCost(int rarity, int getClass) const;
  Row<Record> GetSkillRestoreCost(int rarity, int getClass) const;
  // The same for every class; 0 without a row.
  int GetSkillChangeTicketCount(int rarity, int getClass) const;

 private:
  Row<Record> PriceOf(SkillOperation operation, int rarity, int getClass) const;
};

class SkillOperatePlayerSkillGetTable : public ListDataBase<QuintaroTable::SkillOperatePlayerSkillGet> {
 public:
  Row<Record> GetDataFromGrade(int playerGrade) const { return First(&Record::PlayerStarGrade, playerGrade); }
};

class SkillOperateAbilityLevelUpTable : public ListDataBase<QuintaroTable::SkillOperateAbilityLevelUp> {
 public:
  Row<Record> GetSkillLevelData(int skillLevel) const { return First(&Record::AbilitySkillLevel, skillLevel); }
};
