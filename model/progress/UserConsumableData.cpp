/*
 * Builds the consumable slots and the sales from the server's answer, or the slots alone from the
 * table. A slot holds only an item id and a timer; its count, item and sale are looked up through
 * UserData at each call, so that has to be in place first. AddUnlimitedTime changes the timers of
 * matching slots.
 */
#include "model/progress/UserConsumableData.h"

#include "model/account/UserData.h"
#include "model/progress/UserStorageData.h"
#include "tables/TableManager.h"

namespace {

constexpr int DefaultSlots = 4;

}  // namespace

int UserConsumableItemSlot::Count() const {
  return UserData::Instance()->GetInventoryItemCount(Zez::ItemType::Consumable, ConsumableItemBasicId);
}

bool UserConsumableItemSlot::IsEvent() const {
  // Only the first goods of a sale count here, while SaleOf searches all of them. The first sale
  // that matches decides by its EventBadge.
  const auto sale = UserData::Instance()->consumableData->infos.Find([this](const auto& info) {
    return !info->GoodsInfos.empty() && info->GoodsInfos[0]->BasicId == ConsumableItemBasicId;
  });
  return sale && sale->EventBadge;
}

Ref<Zez::Item> UserConsumableItemSlot::GetItem() const {
  return Count() > 0 ? UserData::Instance()->userStorageData->GetItem(Zez::ItemType::Consumable, ConsumableItemBasicId)
                     : nullptr;
}

Row<QuintaroTable::ConsumableItemBasic> UserConsumableItemSlot::GetData() const {
  return Tables().consumableItemBasicTable.Get(ConsumableItemBasicId);
}

UserConsumableData::UserConsumableData(const Ref<ZezGame::ConsumableItemSaleInfoGetRes>& answer) {
  // Each slot gets a timer of its own, so lengthening one leaves the others alone.
  auto addSlot = [this](int index, int basicId, TimeSpan unlimited) {
    slots.push_back(New<UserConsumableItemSlot>(UserConsumableItemSlot{index, basicId, New<RemainTime>(unlimited)}));
  };
  // Without an answer infos stays empty and both event times stay absent, so IsEvent and
  // IsNextEvent are false.
  if (answer) {
    infos = answer->ConsumableItemSaleInfos;
    currentEventRemainTime = RemainTime::IfAny(answer->CurrentEventRemainTime);
    nextEventRemainTime = RemainTime::IfAny(answer->NextEventStartRemainTime);
    for (const auto& slot : answer->ConsumableItemSlots) addSlot(slot->Slot, slot->BasicId, slot->RemainTime);
    return;
  }
  const auto rows = Tables().consumableItemBasicTable.All(&QuintaroTable::ConsumableItemBasic::ConsumableType,
                                                          ConsumableType::Counted);
  // The table may have fewer rows than slots: three rows give the slots 0 to 2. They start with no
  // unlimited time.
  for (int i = 0; i < std::min(rows.Count(), DefaultSlots); ++i) addSlot(i, rows[i]->BasicId, {});
}

void UserConsumableData::AddUnlimitedTime(const QuintaroTable::ConsumableItemBasic& item, int count) {
  for (const auto& slot : slots) {
    if (slot->ConsumableItemBasicId != item.LinkId && slot->ConsumableItemBasicId != item.BasicId) continue;
    RemainTime& left = *slot->unlimitedRemainTime;
    // The new time goes on top of what is left: 10 minutes left and two items of 30 minutes make
    // 70.
    left.SetTime(left.Time() + TimeSpan::FromMinutes(item.DurationMin * count));
  }
}

Ref<Zez::ConsumableItemSaleInfo> UserConsumableData::SaleOf(int basicId) const {
  return infos.Find([basicId](const auto& info) {
    return std::ranges::any_of(info->GoodsInfos, [basicId](const auto& goods) { return goods->BasicId == basicId; });
  });
}
