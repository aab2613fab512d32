// The looks of the timed gift. No screen reads these tables: the server sends the same.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

struct TimeGiftBasic {
  int32_t TimeGiftNameId{};
  Text IconResource;
  Text BgResource;
  FIELDS(TimeGiftNameId, IconResource, BgResource)
};

struct TimeGiftItem {
  Text GiftResource;
  Text GiftNameIconResource;
  int32_t Count{};
  int32_t ItemNameId{};
  FIELDS(GiftResource, GiftNameIconResource, Count, ItemNameId)
};

}  // namespace QuintaroTable
