/*
 * Reads the chances, prices and ticket counts of skill operations out of one table whose rows
 * share a single Value column. What Value means depends on the row's operation, so each method
 * chooses its rows by different keys and converts the number in its own way. The three price
 * lookups share one search and hand back the whole row, since a price is an item type as well as
 * an amount.
 */
#include "tables/cards/SkillOperationTables.h"

#include "engine/base/Numbers.h"

using QuintaroTable::SkillOperatePlayerSkill;

// Price rows have a StarGrade of 0, so a grade from 1 up passes them by, while a grade of 0 could
// find a price instead of a chance.
int SkillOperatePlayerSkillTable::SkillGetRate(int rarity, int grade) const {
  const Row<Record> row = First(&Record::Rarity, rarity, &Record::StarGrade, grade);
  // Halves go to the even neighbour: 12.5 percent reads 12, and 13.5 reads 14.
  return row ? RoundHalfEven(row->Value) : 0;
}

// Like the other two costs, empty when the table has no row for that rarity and class, so callers
// test it before reading the price.
Row<SkillOperatePlayerSkill> SkillOperatePlayerSkillTable::GetSkillEquipCost(int rarity, int getClass) const {
  return PriceOf(SkillOperation::Equip, rarity, getClass);
}

Row<SkillOperatePlayerSkill> SkillOperatePlayerSkillTable::GetSkillChangeCost(int rarity, int getClass) const {
  return PriceOf(SkillOperation::Change, rarity, getClass);
}

Row<SkillOperatePlayerSkill> SkillOperatePlayerSkillTable::GetSkillRestoreCost(int rarity, int getClass) const {
  return PriceOf(SkillOperation::Restore, rarity, getClass);
}

// The class is left out of the search, so the first ticket row of the rarity answers for all
// classes. The fraction is dropped here, not rounded as in SkillGetRate: 3.9 reads 3.
int SkillOperatePlayerSkillTable::GetSkillChangeTicketCount(int rarity, int /*getClass*/) const {
  const Row<Record> row = First(&Record::SkillOperationType, SkillOperation::ChangeTickets, &Record::Rarity, rarity);
  return row ? Trunc(row->Value) : 0;
}

// Operation, rarity and class must all match; there is no falling back to a row of another class.
Row<SkillOperatePlayerSkill> SkillOperatePlayerSkillTable::PriceOf(SkillOperation operation, int rarity,
                                                                   int getClass) const {
  return First(&Record::SkillOperationType, operation, &Record::Rarity, rarity, &Record::Class, getClass);
}
