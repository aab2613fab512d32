// The slots of the items that are used in a match.
#include "localserver/rules/Belongings.h"
#include "protocol/economy/ConsumableMessages.h"
#include "tables/economy/ConsumableTables.h"

namespace LocalServer {
namespace {

void TellSlots(Call& call, const ConsumableItemSaleInfoGetReq&, ConsumableItemSaleInfoGetRes& answer) {
  const auto storage = call.account->Kept<Storage>();
  for (const auto& row : Tables().consumableItemBasicTable.All(&QuintaroTable::ConsumableItemBasic::ConsumableType,
                                                               ConsumableType::Counted)) {
    const TimeSpan unlimited = std::max(storage->UnlimitedUntil.Find(row->BasicId), call.now) - call.now;
    answer.ConsumableItemSlots.Add(New<ConsumableItemSlot>(ConsumableItemSlot{
        .Slot = answer.ConsumableItemSlots.Count(), .BasicId = row->BasicId, .RemainTime = unlimited}));
  }
}

SERVE(TellSlots)

}  // namespace
}  // namespace LocalServer
