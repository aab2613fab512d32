/*
 * Tells whether an item exists by looking up its id in the table of its kind.
 */
#include "tables/Items.h"

#include "tables/AllTables.h"

bool IsItem(Zez::ItemType type, int basicId) {
  using Zez::ItemType;
  const TableManager& tables = Tables();
  switch (type) {
    // No table is asked for these, so any basicId passes, even 0.
    case ItemType::Gold:
    case ItemType::Gem:
    case ItemType::Clover:
    case ItemType::HonorPoint: return true;
    case ItemType::Batter: return bool(tables.batterBasicTable[basicId]);
    case ItemType::Pitcher: return bool(tables.pitcherBasicTable[basicId]);
    case ItemType::Uniform: return bool(tables.uniformTable.Get(basicId));
    case ItemType::Costume: return bool(tables.costumeBasicTable.GetData(basicId));
    case ItemType::Shift: return bool(tables.shiftTable.GetShift(basicId, 1));
    case ItemType::ShopBox:
      return bool(tables.shopBoxBasicTable.First(&QuintaroTable::ShopBoxBasic::ShopBoxBasicId, basicId));
    case ItemType::RewardBox: return bool(tables.rewardBoxBasicTable.GetData(basicId));
    case ItemType::RewardCard: return bool(tables.rewardCardBasicTable.GetData(basicId));
    case ItemType::RewardCardSelection: return bool(tables.rewardCardSelectBasicTable.GetData(basicId));
    case ItemType::Consumable: return bool(tables.consumableItemBasicTable.Get(basicId));
    case ItemType::StarPiece: return bool(tables.starPieceTable[basicId]);
    case ItemType::StatusResetTicket: return bool(tables.statusResetTicketTable[basicId]);
    case ItemType::SkillChangeTicket: return bool(tables.skillChangeTicketTable[basicId]);
    // Other kinds are looked up by the number of the type, and the row found names the one id that
    // passes: with a BasicId of 7, 7 passes and 8 does not. A type without a row fails. A new kind
    // with a table of its own needs a case above, or it ends up here.
    default: {
      const auto ticket = tables.itemManageListTable[+type];
      return ticket && ticket->BasicId == basicId;
    }
  }
}
