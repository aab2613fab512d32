/*
 * Follows ids from a variant, or from a place in the chooser, to a stadium.
 */
#include "tables/match/StadiumTables.h"

#include "tables/TableManager.h"

Row<QuintaroTable::StadiumBasic> StadiumResourceTable::GetBasic(int id) const {
  const Row<Record> variant = Get(id);
  // Empty if either step fails: no such variant, or no stadium under its id.
  return variant ? TableManager::Instance()->stadiumBasicTable.GetDataFromBasicID(variant->StadiumBasicId) : nullptr;
}

int HomeStadiumSetTable::GetHomeStadiumBasicID(int place) const {
  const Row<Record> row = First(&Record::HomeStadiumId, place);
  return row ? row->StadiumBasicId : 0;
}
