#include "tables/check/Items.h"

#include "tables/AllTables.h"

using Zez::ItemType;

namespace {

bool IsItem(const TableManager& tables, ItemType type, int basicId) {
  switch (type) {
    case ItemType::Gold:
    case ItemType::Gem:
    case ItemType::Clover:
    case ItemType::HonorPoint: return true;
    case ItemType::Batter: return bool(tables.batterBasicTable[basicId]);
    case ItemType::Pitcher: return bool(tables.pitcherBasicTable[basicId]);
    case ItemType::Uniform: return bool(tables.uniformTable.Get(basicId));
    case ItemType::Costume: return bool(tables.costumeBasicTable.GetData(basicId));
    case ItemType::RewardBox: return bool(tables.rewardBoxBasicTable.GetData(basicId));
    case ItemType::RewardCard: return bool(tables.rewardCardBasicTable.GetData(basicId));
    case ItemType::RewardCardSelection: return bool(tables.rewardCardSelectBasicTable.GetData(basicId));
    case ItemType::Consumable: return bool(tables.consumableItemBasicTable.Get(basicId));
    case ItemType::StarPiece: return bool(tables.starPieceTable[basicId]);
    case ItemType::StatusResetTicket: return bool(tables.statusResetTicketTable[basicId]);
    case ItemType::SkillChangeTicket: return bool(tables.skillChangeTicketTable[basicId]);
    default: {
      const auto ticket = tables.itemManageListTable[+type];
      return ticket && ticket->BasicId == basicId;
    }
  }
}

}  // namespace

void CheckItem(Checker& check, ItemType type, int basicId) {
  check.That(IsItem(*TableManager::Instance(), type, basicId), Format("there is no item {0} {1}", type, basicId));
}

void CheckOpponent(Checker& check, int uniformId, BotDifficulty difficulty) {
  CheckItem(check, ItemType::Uniform, uniformId);
  check.InRange("BotDifficulty", +difficulty, +BotDifficulty::VeryEasy, +BotDifficulty::VeryHard);
}

bool IsCard(int basicId) {
  const TableManager& tables = *TableManager::Instance();
  return tables.batterBasicTable[basicId] || tables.pitcherBasicTable[basicId];
}
