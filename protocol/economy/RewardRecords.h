// What the server grants, and the rewards that features show before they are taken.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/records/Item.h"
#include "protocol/records/Money.h"

namespace Zez {

// The one form in which anything is granted. Any member may be absent, which means none of that kind.
struct RewardData {
  RewardData() = default;
  RewardData(Ref<Zez::Money> money, List<Ref<Item>> items, List<Ref<MailItem>> mailItems,
             List<Ref<MailItem>> storageItems)
      : Money(money), Items(items), MailItems(mailItems), StorageItems(storageItems) {}

  Ref<Zez::Money> Money;             // the balances after the grant; they replace the client's
  List<Ref<Item>> Items;             // went straight to the account; currencies among them are only for showing
  List<Ref<MailItem>> MailItems;     // went to the mailbox
  List<Ref<MailItem>> StorageItems;  // went to the storage
  FIELDS(Money, Items, MailItems, StorageItems)
};

struct MoneyItems {
  Ref<Zez::Money> Money;
  List<Ref<Item>> Items;
  FIELDS(Money, Items)
};

// No message carries this.
struct MoneyItemsBonus {
  Ref<Zez::Money> Money;
  List<Ref<Item>> Items;
  int32_t BonusGold{};
  int32_t BonusCard{};
  FIELDS(Money, Items, BonusGold, BonusCard)

  Ref<Zez::MoneyItems> MoneyItems() const;  // without the bonus; shares the money and the items
};

// No message carries this.
struct RewardItem {
  RewardType Type{};
  int32_t Id{};
  int32_t Count{};
  FIELDS(Type, Id, Count)
};

// One reward of one of the day's adverts; an advert may have several.
struct AdReward {
  int8_t AdNumber{};  // from 1
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};
  int32_t Count{};
  Zez::ItemType ItemTypeEvent{};  // this and the next three are the reward while an advert event runs
  int32_t BasicIdEvent{};
  int8_t CardKindEvent{};
  int32_t CountEvent{};
  bool NeedToWatchAd{};
  FIELDS(AdNumber, ItemType, BasicId, CardKind, Count, ItemTypeEvent, BasicIdEvent, CardKindEvent, CountEvent,
         NeedToWatchAd)
};

// One day of the daily or of the long-term attendance.
struct AttendanceReward {
  int8_t AttendanceLvGroup{};  // the page that the day is on
  Zez::AttendanceType AttendanceType{};
  int8_t Day{};           // from 1
  Text SlotBackResource;  // a sprite name
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};
  int32_t Count{};
  int32_t AdCount{};
  bool IsChecked{};  // attended, and the reward taken
  FIELDS(AttendanceLvGroup, AttendanceType, Day, SlotBackResource, ItemType, BasicId, CardKind, Count, AdCount,
         IsChecked)
};

// What the stars of a piece-of-memory chapter earn.
struct PomStarReward {
  int32_t StageModeRewardId{};
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int32_t Count{};
  FIELDS(StageModeRewardId, ItemType, BasicId, Count)
};

// Earned by playing at a home stadium; due when the current count reaches the target.
struct StadiumReward {
  int16_t StadiumBasicId{};
  int32_t CurrentCount{};
  int32_t TargetCount{};
  Ref<Item> RewardItem;
  FIELDS(StadiumBasicId, CurrentCount, TargetCount, RewardItem)
};

}  // namespace Zez
