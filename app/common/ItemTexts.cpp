/*
 * Writes the description of an item. AboutItem picks by the item's type: tickets and boxes use
 * their messages directly, while packs, pieces and consumables go to a helper that works from
 * their table row, found by BasicId. The result holds two texts, the first of which is often
 * empty, and both are empty for a type that has no case.
 */
#include "app/common/ItemTexts.h"

#include "app/common/Items.h"
#include "engine/base/Format.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/economy/ConsumableTables.h"
#include "tables/economy/RewardCardTables.h"

using Common::ItemAbout;
using Zez::ItemType;

namespace {

ItemAbout AboutPack(const Zez::Item& pack, int players) {
  const auto rarity = Tables().rewardCardBasicTable.GetData(pack.BasicId)->Rarity;
  // A pack without a rarity of its own gets the all-class text, which takes only the player count;
  // otherwise the rarity's name goes in before the count.
  if (rarity == Zez::Rarity::None) return {{}, Format(TextOf(SysMessageType::Reward_CardOpen_AllClass), players)};
  const std::string name = SysMessageTableHelper::GetRarity(Rarity(+rarity));
  return {{}, Format(TextOf(SysMessageType::Reward_CardOpen), name, players)};
}

ItemAbout AboutPiece(const QuintaroTable::StarPiece& piece) {
  const std::string position = SysMessageTableHelper::GetCardPositionPlayer(PositionType(piece.PositionType));
  // The first text names position and grade, the second only the grade.
  return {Format(TextOf(SysMessageType::Item_info_PromotePieceSum), position, piece.StarGrade),
          Format(TextOf(SysMessageType::Item_info_PromotePiece), piece.StarGrade)};
}

ItemAbout AboutConsumable(const QuintaroTable::ConsumableItemBasic& row) {
  using enum SysMessageType;
  const bool isPitchers = row.PositionType == Zez::PositionType::P,
             isBatters = row.PositionType == Zez::PositionType::Batter;
  // An item for neither pitchers nor batters leaves the first text empty; the description comes
  // from the row either way.
  return {isPitchers  ? TextOf(ConsumableItem_PitcherItem)
          : isBatters ? TextOf(ConsumableItem_BatterItem)
                      : "",
          TextOf(row.Desc)};
}

// The choice is the item's BasicId; 1 and 2 have a text, and other values give two empty ones.
ItemAbout AboutChoice(int choice) {
  if (choice == 1) return {{}, TextOf(SysMessageType::Reward_Select_Allstar_Info)};
  if (choice == 2) return {{}, TextOf(SysMessageType::Reward_Select_Legend_Info)};
  return {};
}

}  // namespace

Common::ItemAbout Common::AboutItem(const Zez::Item& item, int players) {
  using enum SysMessageType;
  switch (item.Type) {
    case ItemType::RewardBox:
    case ItemType::ShopBox: return {{}, Format(TextOf(Reward_BoxOpen), Common::GetItemName(item))};
    case ItemType::RewardCard: return AboutPack(item, players);
    case ItemType::RewardCardSelection: return AboutChoice(item.BasicId);
    // Pieces and consumables must have a row for their BasicId, since it is dereferenced here.
    case ItemType::StarPiece: return AboutPiece(*Tables().starPieceTable[item.BasicId]);
    case ItemType::Consumable: return AboutConsumable(*Tables().consumableItemBasicTable.Get(item.BasicId));
    case ItemType::StatusResetTicket:
      return {TextOf(Item_info_BonusStatusResetTicketSum), TextOf(Item_info_BonusStatusResetTicket)};
    case ItemType::SkillChangeTicket:
      // Shares its first text with the status reset ticket; only the second differs.
      return {TextOf(Item_info_BonusStatusResetTicketSum), TextOf(Item_SkillChangeTicket_Info)};
    case ItemType::QuickDeliveryTicket: return {{}, TextOf(Item_QuickDeliveryTicket_Info)};
    case ItemType::POMTicket: return {{}, TextOf(Item_MemoryTicket_Info)};
    case ItemType::SituationTrainingTicket: return {{}, TextOf(Item_SituationTicket_Info)};
    case ItemType::SpecialLessonTicket: return {{}, TextOf(Item_SpecialLessonTicket_Info)};
    default: return {};
  }
}
