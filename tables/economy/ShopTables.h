// The emoticons, and the shop's money, uniforms and emoticons. Screens read only the first: the shop sells from the
// server's catalogue.
#pragma once

#include "tables/Table.h"

namespace QuintaroTable {

// An id can come from the opponent, so expect one without a row.
struct Emoticon {
  int32_t EmoticonId{};
  int32_t EmoticonName{};
  Text PrefabName;  // its speech bubble, in UI/Prefabs/Emoticon/
  Text BtnName;     // the sprite of its icon
  Text Sound;       // in Sound/FX/
  Text Sale;        // unread
  FIELDS(EmoticonId, EmoticonName, PrefabName, BtnName, Sound, Sale)
};

struct ShopGameMoney {
  int32_t ShopGameMoneyId{};
  Text ShopGameMoneyResource;  // in Texture/Shop/
  int32_t GameMoneyNameId{};
  FIELDS(ShopGameMoneyId, ShopGameMoneyResource, GameMoneyNameId)
};

struct ShopGameMoneySchedule {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

struct ShopUniformBasic {
  int32_t ShopUniformBasicId{};
  int32_t UniformBasicId{};
  int32_t UniformNameId{};
  Text UniformIcon;
  FIELDS(ShopUniformBasicId, UniformBasicId, UniformNameId, UniformIcon)
};

struct ShopUniformSchedule {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

struct ShopEmoticonBasic {
  int32_t ShopEmoticonBasicId{};
  int32_t EmoticonId{};
  FIELDS(ShopEmoticonBasicId, EmoticonId)
};

struct ShopEmoticonSchedule {
  static constexpr bool ReadsAnyValue = true;
  FIELDS()
};

}  // namespace QuintaroTable
