// The time gift: after a wait, the player gets one of the gifts on show.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/records/Item.h"

namespace Zez {

struct TimeGiftItem {
  int32_t TimeGiftBasicId{};
  int32_t TimeGiftId{};
  Text GiftResource;          // a picture under "Texture/TimeGift/"
  Text GiftNameIconResource;  // a card thumbnail beside the name, if any
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};
  int32_t Count{};
  int32_t ItemNameId{};  // a system message
  FIELDS(TimeGiftBasicId, TimeGiftId, GiftResource, GiftNameIconResource, ItemType, BasicId, CardKind, Count,
         ItemNameId)

  Ref<Item> ToItem() const { return New<Item>(ItemType, BasicId, Count); }
};

struct TimeGiftData {
  int32_t BasicId{};
  int32_t NameId{};  // a system message
  int16_t OpenType{};
  TimeSpan WaitingRemainTime;  // until the gift can be taken
  TimeSpan RewardRemainTime;   // until the offer ends
  int8_t WaitingTime{};
  int8_t RewardTime{};
  Text IconResource;
  Text BgResource;
  List<Ref<TimeGiftItem>> Items;
  int32_t PushTitle{};  // the system messages of the notification that ends the wait
  int32_t PushDesc{};
  FIELDS(BasicId, NameId, OpenType, WaitingRemainTime, RewardRemainTime, WaitingTime, RewardTime, IconResource,
         BgResource, Items, PushTitle, PushDesc)
};

// No message carries this.
struct TimeGiftBasic {
  int32_t TimeGiftBasicId{};
  int32_t TimeGiftNameId{};
  int16_t OpenType{};
  int8_t WaitingTime{};
  int8_t RewardDays{};
  Text IconResource;
  Text BgResource;
  int32_t PushTitle{};
  int32_t PushDesc{};
  FIELDS(TimeGiftBasicId, TimeGiftNameId, OpenType, WaitingTime, RewardDays, IconResource, BgResource, PushTitle,
         PushDesc)

  // The two push texts are written, but never taken from a peer.
  void AfterRead() { PushTitle = PushDesc = 0; }
};

}  // namespace Zez
