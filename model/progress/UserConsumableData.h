// Not called by the game: GetItem.
// The consumables that a match offers, and their sales.
#pragma once

#include <vector>

#include "core/RemainTime.h"
#include "protocol/economy/ConsumableMessages.h"
#include "tables/economy/ConsumableTables.h"

struct UserConsumableItemSlot {
  int Count() const;
  bool Unilimited() const { return !unlimitedRemainTime->NoTime(); }
  // It is on sale.
  bool IsEvent() const;
  // Absent if the player has none.
  Ref<Zez::Item> GetItem() const;
  Row<QuintaroTable::ConsumableItemBasic> GetData() const;

  int Index = 0;
  int ConsumableItemBasicId = 0;
  Ref<RemainTime> unlimitedRemainTime;
};

struct UserConsumableData {
  // Without an answer the table's first four have slots.
  explicit UserConsumableData(const Ref<ZezGame::ConsumableItemSaleInfoGetRes>& answer);

  // Starts or lengthens the time of every slot that holds these unlimited items, or what they stand for.
  void AddUnlimitedTime(const QuintaroTable::ConsumableItemBasic& item, int count);

  // As the answer said, also when the time has run out since.
  bool IsEvent() const { return bool(currentEventRemainTime); }
  bool IsNextEvent() const { return bool(nextEventRemainTime); }
  // Until the sale ends, else until the next begins. Absent without either.
  Ref<RemainTime> UntilChange() const { return IsEvent() ? currentEventRemainTime : nextEventRemainTime; }
  // The first that has goods of that item, if any.
  Ref<Zez::ConsumableItemSaleInfo> SaleOf(int basicId) const;

  std::vector<Ref<UserConsumableItemSlot>> slots;
  Ref<RemainTime> currentEventRemainTime, nextEventRemainTime;
  List<Ref<Zez::ConsumableItemSaleInfo>> infos;
};
