/*
 * Decides for each prize where the account keeps it, and fills in the id that a prize may leave
 * out. KeepingOfType goes by the type alone; KeepingOf adds the checks that need the id, and
 * WithItsId supplies that id from the tables. Both public functions rest on KeepingOfType, so a
 * new type of item has to be entered there first.
 */
#include "localserver/rules/ItemKinds.h"

#include "tables/Items.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "tables/cards/StatusTables.h"
#include "tables/economy/ConsumableTables.h"
#include "tables/economy/ItemTables.h"

namespace LocalServer {
namespace {

Keeping KeepingOfType(ItemType type) {
  using enum ItemType;
  // A type that is not listed falls through to Nowhere, and so cannot be granted.
  switch (type) {
    case Gold:
    case Gem:
    case Clover: return Keeping::Wallet;
    case HonorPoint: return Keeping::Honor;
    case Batter:
    case Pitcher: return Keeping::Card;
    case Uniform:
    case Costume:
    case Shift: return Keeping::Locker;
    case StatusResetTicket:
    case SkillChangeTicket:
    case QuickDeliveryTicket:
    case POMTicket:
    case SituationTrainingTicket:
    case SpecialLessonTicket:
    case StarPiece:
    case Consumable: return Keeping::Stack;
    case RewardBox:
    case ShopBox:
    case RewardCard:
    case RewardCardSelection: return Keeping::Sealed;
    case AdPass: return Keeping::Shown;

    // These two stand for a draw, which their feature makes before it grants the outcome.
    case SituationStarPiece:
    case HonorShopRandomGold:
    // Its table has no rows, so the client could not name one. Star pieces come in a ShopBox.
    case RewardBoxStarPiece:
    case Cash:
    case None:
    case End: break;
  }
  return Keeping::Nowhere;
}

}  // namespace

Keeping KeepingOf(const Prize& prize) {
  const Keeping keeping = KeepingOfType(prize.Type);
  // The id is filled in before the check, so a ticket without one passes. What is only shown needs
  // no row.
  if (keeping != Keeping::Shown && !IsItem(prize.Type, WithItsId(prize).BasicId)) return Keeping::Nowhere;
  if (prize.Type != ItemType::Consumable) return keeping;
  const bool isCounted =
      Tables().consumableItemBasicTable.Get(prize.BasicId)->ConsumableType == ConsumableType::Counted;
  return isCounted ? keeping : Keeping::Period;
}

Ref<Item> Prize::AsItem() const { return New<Item>(Type, WithItsId(*this).BasicId, Count, ByChance); }

List<Ref<Item>> AsItems(const List<Prize>& prizes) {
  List<Ref<Item>> items;
  for (const Prize& prize : prizes) items.Add(prize.AsItem());
  return items;
}

Prize WithItsId(Prize prize) {
  const Keeping keeping = KeepingOfType(prize.Type);
  // Any id given with a currency is dropped, so that Gold is the same item wherever it comes from.
  if (keeping == Keeping::Wallet || keeping == Keeping::Honor) prize.BasicId = 0;
  // For other types a stated id stands; only a 0 is replaced.
  if (prize.BasicId != 0) return prize;
  if (const auto ticket = Tables().itemManageListTable[+prize.Type]) prize.BasicId = ticket->BasicId;
  // These two have tables of their own, whose first row takes precedence over the list above. A
  // type found nowhere keeps its 0.
  if (prize.Type == ItemType::StatusResetTicket) prize.BasicId = Tables().statusResetTicketTable.First()->BasicId;
  if (prize.Type == ItemType::SkillChangeTicket) prize.BasicId = Tables().skillChangeTicketTable.First()->BasicId;
  return prize;
}

}  // namespace LocalServer
