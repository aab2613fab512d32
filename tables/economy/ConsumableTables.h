// The items that a player selects in a match, their effects, and the pictures of their goods.
#pragma once

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

ENUM(ConsumableType, int8_t, Counted = 1, Unlimited)

// What a match shows while the item is selected.
ENUM(E_CONSUM_EFF, int8_t, NONE, BAT, GRIP, BALL, ROSIN)

ENUM(ConsumableItemEffectType, int32_t, None, ConsumableItem_HitCriticalDiameterUp_Ratio,
     ConsumableItem_HitCriticalRateUp_Ratio, ConsumableItem_PowerStatusUp, ConsumableItem_ContactStatusUp,
     ConsumableItem_PitchingCriticalRangeUp_Ratio, ConsumableItem_BallVelocityStatusUp,
     ConsumableItem_BallAngleStatusUp, ConsumableItem_HballVelocityUp, End)

namespace QuintaroTable {

// The first four Counted rows fill the slots 0 to 3.
struct ConsumableItemBasic {
  int32_t BasicId{};
  int32_t LinkId{};  // the item that an Unlimited one makes free to use
  ::ConsumableType ConsumableType{};
  int32_t DurationMin{};               // for how long
  ::Zez::PositionType PositionType{};  // P or Batter
  Text ResourceBasic;                  // the slot's picture, in Texture/CardThumbnail/
  Text Resource;                       // the item's
  E_CONSUM_EFF GraphicEffectType{};
  Text UseSfx;  // in Sound/FX/
  int32_t NameId{};
  int32_t InfoId{};
  int32_t Desc{};
  FIELDS(BasicId, LinkId, ConsumableType, DurationMin, PositionType, ResourceBasic, Resource, GraphicEffectType, UseSfx,
         NameId, InfoId, Desc)
};

struct ConsumableItemEffect {
  int32_t BasicId{};
  int8_t ConsumableItemEffectType{};
  int32_t InfoIdEffect{};  // a text that takes the value, or 0 for no line
  int32_t EffectValue{};   // points for a StatusUp, else percent
  FIELDS(BasicId, ConsumableItemEffectType, InfoIdEffect, EffectValue)
};

struct ConsumableItemGoods {
  int32_t GoodsId{};
  int32_t SaleId{};
  int32_t BasicId{};
  Text Resource;  // in Texture/CardThumbnail/
  FIELDS(GoodsId, SaleId, BasicId, Resource)
};

}  // namespace QuintaroTable

class ConsumableItemBasicTable : public ListDataBase<QuintaroTable::ConsumableItemBasic> {
 public:
  Row<Record> Get(int basicId) const { return First(&Record::BasicId, basicId); }
};

class ConsumableItemEffectTable : public ListDataBase<QuintaroTable::ConsumableItemEffect> {
 public:
  List<Row<Record>> GetConsumeEffects(int basicId) const { return All(&Record::BasicId, basicId); }
};

class ConsumableItemGoodsTable : public ListDataBase<QuintaroTable::ConsumableItemGoods> {
 public:
  Row<Record> Get(int goodsId) const { return First(&Record::GoodsId, goodsId); }
};
