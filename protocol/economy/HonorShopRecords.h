// The shop that takes honour points.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/core/PlayerEnums.h"

namespace Zez {

struct HonorShopBasic {
  int32_t HonorShopBasicId{};
  Zez::Rarity Rarity{};  // of the frame that it is shown in
  Text Resource;         // a picture under "Texture/Shop/", for gold
  Zez::PriceType PriceType{};
  int32_t PriceValue{};
  Text Name;  // in the language that the request named
  int32_t UiPosition{};
  bool Sale{};
  bool Enable{};
  FIELDS(HonorShopBasicId, Rarity, Resource, PriceType, PriceValue, Name, UiPosition, Sale, Enable)
};

// What a goods grants.
struct HonorShopItem {
  int32_t HonorShopBasicId{};
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};
  int32_t Count{};
  FIELDS(HonorShopBasicId, ItemType, BasicId, CardKind, Count)
};

// One outcome of the gold draw.
struct HonorShopRandomGold {
  int32_t HonorShopRandomGoldGroupId{};
  int32_t HonorShopRandomGoldId{};
  Zez::ItemType ItemType{};
  int32_t RewardCount{};  // the gold won
  int32_t RatioValue{};   // its share in the server's draw
  Text IconName;
  FIELDS(HonorShopRandomGoldGroupId, HonorShopRandomGoldId, ItemType, RewardCount, RatioValue, IconName)
};

// Where the account stands with one goods. The FixGet members count the certain cards of a reward box.
struct HonorGoods {
  int32_t HonorShopBasicId{};
  int8_t BuyLimitCount{};  // 0 for no limit
  int8_t BuyCount{};
  std::optional<TimeSpan> RemainTime;  // none when the sale has no end
  int16_t FixGetNormal{};
  int16_t FixGetMinor{};
  int16_t FixGetMajor{};
  int16_t FixGetAllStar{};
  int16_t FixGetLegend{};
  FIELDS(HonorShopBasicId, BuyLimitCount, BuyCount, RemainTime, FixGetNormal, FixGetMinor, FixGetMajor, FixGetAllStar,
         FixGetLegend)
};

}  // namespace Zez
