/*
 * Sells the counted consumables, tells their slots and goods, and takes them from the account's
 * storage when they are used. The shop list and the purchase both get their terms from
 * ConsumableOffered, so the price told is the price charged as long as the sale has not changed in
 * between. A purchase adds to the stack in Storage and a use takes from it, unless the item is
 * unlimited at that moment. Stacks are read back after such a change, so answers carry the new
 * counts.
 */
#include "localserver/features/economy/Consumables.h"

#include "localserver/features/economy/Events.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "protocol/economy/ConsumableMessages.h"
#include "tables/economy/ConsumableTables.h"

namespace LocalServer {
namespace {

// One set of terms for several goods: each id in the list sells at the same price and in the same
// amount.
struct ConsumableOffer {
  List<int32_t> ConsumableItemGoodsIds;
  PriceType PaidIn{};
  int32_t Price{};
  int32_t SalePrice{};  // 0 for what is never reduced.
  // Count and Bonus are told apart but granted together: a Count of 5 with a Bonus of 1 gives an
  // ItemValue of 6.
  int32_t Count = 1;
  int32_t Bonus{};
  FIELDS(ConsumableItemGoodsIds, PaidIn, Price, SalePrice, Count, Bonus)
};

struct ConsumableShop {
  static constexpr char File[] = "ServerConsumables";

  List<ConsumableOffer> Offers;
  FIELDS(Offers)
};

// Absent for what is not sold.
Ref<ConsumableGoodsInfo> ConsumableOffered(Call& call, int32_t goodsId) {
  // The first offer that names the goods decides, so an id listed in two offers sells on the terms
  // of the earlier one.
  for (const ConsumableOffer& offer : Content<ConsumableShop>().Offers) {
    if (!offer.ConsumableItemGoodsIds.Contains(goodsId)) continue;
    // Both halves are needed. Without the first, goods that have no sale price would cost 0 on the
    // days of the event.
    const bool isReduced = offer.SalePrice > 0 && Events().MatchItems.AreOn(call);
    return New<ConsumableGoodsInfo>(
        ConsumableGoodsInfo{.GoodsId = goodsId,
                            .BasicId = Tables().consumableItemGoodsTable.Get(goodsId)->BasicId,
                            .PriceType = offer.PaidIn,
                            .PriceBasicValue = offer.Price,
                            .PriceValue = isReduced ? offer.SalePrice : offer.Price,
                            .ItemBasicValue = offer.Count,
                            .ItemAddValue = offer.Bonus,
                            .ItemValue = offer.Count + offer.Bonus});
  }
  return nullptr;
}

// An end that has passed is raised to now, so the result is never negative. UseConsumables relies
// on this, as it compares with exactly zero to see that the item is not unlimited.
TimeSpan UnlimitedTimeLeft(Call& call, int32_t basicId) {
  return std::max(call.account->Kept<Storage>()->UnlimitedUntil.Find(basicId), call.now) - call.now;
}

// Builds a new Item from the count in Storage at this moment, so call it after Grant or Pay, not
// before.
Ref<Item> StackOfConsumable(Call& call, int32_t basicId) {
  return New<Item>(ItemType::Consumable, basicId,
                   call.account->Kept<Storage>()->CountOf(ItemType::Consumable, basicId));
}

// Fills two separate parts of the answer: a slot for each counted consumable, then the goods on
// offer, grouped by their sale.
void TellSlotsAndGoods(Call& call, const ConsumableItemSaleInfoGetReq&, ConsumableItemSaleInfoGetRes& answer) {
  for (const auto& row : Tables().consumableItemBasicTable.All(&QuintaroTable::ConsumableItemBasic::ConsumableType,
                                                               ConsumableType::Counted)) {
    // Slot is the count before this one is added, so the slots are numbered from 0 in the order of
    // the table.
    answer.ConsumableItemSlots.Add(
        New<ConsumableItemSlot>(ConsumableItemSlot{.Slot = answer.ConsumableItemSlots.Count(),
                                                   .BasicId = row->BasicId,
                                                   .RemainTime = UnlimitedTimeLeft(call, row->BasicId)}));
  }

  // The condition chooses the field that is assigned. UntilChange gives the time to the end while
  // the sale is on and to the next start otherwise, so just one of the two fields is set.
  const EventDays& sale = Events().MatchItems;
  (sale.AreOn(call) ? answer.CurrentEventRemainTime : answer.NextEventStartRemainTime) = sale.UntilChange(call);
  // The map and the answer refer to the same sale records, so goods added through the map also
  // appear in the answer.
  Map<int32_t, Ref<ConsumableItemSaleInfo>> sales;
  for (const auto& row : Tables().consumableItemGoodsTable.All()) {
    const auto goods = ConsumableOffered(call, row->GoodsId);
    if (!goods) continue;
    // A sale is made only when its first offered goods turn up, so one with nothing on offer is
    // left out.
    if (!sales.Find(row->SaleId)) {
      sales.Set(row->SaleId, New<ConsumableItemSaleInfo>());
      answer.ConsumableItemSaleInfos.Add(sales.Find(row->SaleId));
    }
    sales.Find(row->SaleId)->GoodsInfos.Add(goods);
    // One reduced item is enough to give the whole sale its badge.
    if (goods->PriceValue < goods->PriceBasicValue) sales.Find(row->SaleId)->EventBadge = true;
  }
}

void BuyConsumable(Call& call, const ConsumableItemBuyReq& request, ConsumableItemBuyRes& answer) {
  const auto goods = ConsumableOffered(call, request.GoodsId);
  if (!goods) Refuse(Result::ShopProductNotExists);
  // Charges the reduced price while the sale is on, and comes before the grant, so nothing is
  // given to an account that cannot pay.
  Pay(call, goods->PriceType, goods->PriceValue, Result::ShopBuyInsufficientPayment);
  Grant(call, {{ItemType::Consumable, goods->BasicId, goods->ItemValue}});
  answer.Item = StackOfConsumable(call, goods->BasicId);
}

void ReportUseOfConsumables(Call& call, const ConsumableItemUseReq& request, ConsumableItemUseRes& answer) {
  answer.Items = UseConsumables(call, request.UsedItems);
}

SERVE(TellSlotsAndGoods, BuyConsumable, ReportUseOfConsumables)

}  // namespace

// The result has one stack for each entry of used, in the same order. An item named twice is
// charged twice, and its second stack is one lower than its first.
List<Ref<Item>> UseConsumables(Call& call, const List<Ref<Item>>& used) {
  auto stacks = List<Ref<Item>>::Empty();
  for (const Ref<Item>& item : used) {
    // The test for null comes first, and the table is only asked for consumables, as ids are
    // looked up by type. Anything else leaves row null and is refused below.
    const bool isConsumable = item && item->Type == ItemType::Consumable;
    const auto row = isConsumable ? Tables().consumableItemBasicTable.Get(item->BasicId) : nullptr;
    if (!row || row->ConsumableType != ConsumableType::Counted) Refuse(Result::UserConsumableNotExists);
    if (UnlimitedTimeLeft(call, row->BasicId) == TimeSpan::Zero()) {
      Pay(call, {ItemType::Consumable, row->BasicId, 1}, Result::UserConsumableInsufficient);
    }
    stacks.Add(StackOfConsumable(call, row->BasicId));
  }
  return stacks;
}

}  // namespace LocalServer
