/*
 * Shared checks for rows that name an item or an opponent, which report to the caller's checker,
 * and a test whether an id is a card's.
 */
#include "tables/check/Items.h"

#include "tables/AllTables.h"
#include "tables/Items.h"

using Zez::ItemType;

void CheckItem(Checker& check, ItemType type, int basicId) {
  check.That(IsItem(type, basicId), Format("there is no item {0} {1}", type, basicId));
}

void CheckOpponent(Checker& check, int uniformId, BotDifficulty difficulty) {
  CheckItem(check, ItemType::Uniform, uniformId);
  check.InRange("BotDifficulty", +difficulty, +BotDifficulty::VeryEasy, +BotDifficulty::VeryHard);
}

bool IsCard(int basicId) {
  const TableManager& tables = *TableManager::Instance();
  // Batters and pitchers have separate tables, so a row in either will do.
  return tables.batterBasicTable[basicId] || tables.pitcherBasicTable[basicId];
}
