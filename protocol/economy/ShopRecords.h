// Currency packs, boxes, uniforms, costumes and daily deals. A catalogue record says what is for sale; a goods record
// says where the account stands with it, and names it by ProductId.
#pragma once

#include <optional>

#include "engine/base/Decimal.h"
#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/records/Item.h"

namespace Zez {

// No message carries this; the catalogue records have the same four members inline.
struct PriceInfo {
  Zez::PriceType PriceType{};
  Decimal PriceBasicValue;  // before the discount
  int8_t PriceDiscountRatio{};
  Decimal PriceValue;  // to pay
  FIELDS(PriceType, PriceBasicValue, PriceDiscountRatio, PriceValue)
};

// A pack of gold or gems.
struct ShopGameMoney {
  int32_t ShopGameMoneyId{};
  Text ShopGameMoneyResource;  // a picture under "Texture/Shop/"
  int32_t GameMoneyNameId{};
  Zez::PriceType PriceType{};
  Decimal PriceBasicValue;
  int8_t PriceDiscountRatio{};
  Decimal PriceValue;
  Zez::ItemType ItemType{};
  int32_t ItemBasicValue{};  // the amount before the bonus
  int16_t ItemBonusRatio{};  // in percent
  int32_t ItemAddValue{};
  int32_t ItemValue{};  // the amount granted
  Text ProductNameKr;
  Text ProductNameEn;
  Text ProductNameJp;
  Text ProductNameTw;
  Text ProductNameEs;
  Text ProductNameCn;
  Text ProductNameDe;
  Text ProductNameFr;
  Text Unnamed20;
  Text Unnamed21;
  Text Unnamed22;
  int16_t Uiposition{};  // the shop sorts by it
  bool Enable{};
  FIELDS(ShopGameMoneyId, ShopGameMoneyResource, GameMoneyNameId, PriceType, PriceBasicValue, PriceDiscountRatio,
         PriceValue, ItemType, ItemBasicValue, ItemBonusRatio, ItemAddValue, ItemValue, ProductNameKr, ProductNameEn,
         ProductNameJp, ProductNameTw, ProductNameEs, ProductNameCn, ProductNameDe, ProductNameFr, Unnamed20, Unnamed21,
         Unnamed22, Uiposition, Enable)
};

// A card box.
struct ShopBoxBasic {
  int32_t ShopBoxBasicId{};
  UserClass ClassId{};       // the shop lists only boxes without a class
  Text BoxResource;          // names the pictures under "Texture/Box/" and "Texture/3DBox/"
  Text BoxAdIconResource;    // a card thumbnail shown as a hint, if any
  int32_t BoxAdMessageId{};  // the hint's system message; below 1 for none
  Zez::BoxType BoxType{};
  Text ProductNameKr;
  Text ProductNameEn;
  Text ProductNameJp;
  Text ProductNameTw;
  Text ProductNameEs;
  Text ProductNameCn;
  Text ProductNameDe;
  Text ProductNameFr;
  int32_t ShopBoxId{};  // its contents
  int32_t ShopBoxItemGroupId{};
  Zez::PositionType PositionType{};
  Zez::PriceType PriceType{};
  Decimal PriceBasicValue;
  int8_t PriceDiscountRatio{};
  Decimal PriceValue;
  int16_t UiPosition{};
  bool Enable{};
  FIELDS(ShopBoxBasicId, ClassId, BoxResource, BoxAdIconResource, BoxAdMessageId, BoxType, ProductNameKr, ProductNameEn,
         ProductNameJp, ProductNameTw, ProductNameEs, ProductNameCn, ProductNameDe, ProductNameFr, ShopBoxId,
         ShopBoxItemGroupId, PositionType, PriceType, PriceBasicValue, PriceDiscountRatio, PriceValue, UiPosition,
         Enable)
};

// What a box holds, by rarity. Acquisition counts the certain cards; the Per members describe those that may come on
// top.
struct ShopBox {
  int32_t ShopBoxId{};
  int8_t KindNormal{};
  int8_t KindMinor{};
  int8_t KindMajor{};
  int8_t KindAllStar{};
  int8_t KindLegend{};
  int16_t AcquisitionNormal{};
  int16_t AcquisitionMinor{};
  int16_t AcquisitionMajor{};
  int16_t AcquisitionAllStar{};
  int16_t AcquisitionLegend{};
  int8_t PerKindMajor{};
  int8_t PerKindAllStar{};
  int8_t PerKindLegend{};
  float PerProbabilityMajor{};
  float PerProbabilityAllStar{};
  float PerProbabilityLegend{};
  int16_t PerAcquisitionMajorMin{};
  int16_t PerAcquisitionMajorMax{};
  int16_t PerAcquisitionAllStarMin{};
  int16_t PerAcquisitionAllStarMax{};
  int16_t PerAcquisitionLegendMin{};
  int16_t PerAcquisitionLegendMax{};
  int16_t StatusResetTicketMin{};
  int16_t StatusResetTicketMax{};
  int32_t GoldMin{};
  int32_t GoldMax{};
  int16_t GemMin{};
  int16_t GemMax{};
  FIELDS(ShopBoxId, KindNormal, KindMinor, KindMajor, KindAllStar, KindLegend, AcquisitionNormal, AcquisitionMinor,
         AcquisitionMajor, AcquisitionAllStar, AcquisitionLegend, PerKindMajor, PerKindAllStar, PerKindLegend,
         PerProbabilityMajor, PerProbabilityAllStar, PerProbabilityLegend, PerAcquisitionMajorMin,
         PerAcquisitionMajorMax, PerAcquisitionAllStarMin, PerAcquisitionAllStarMax, PerAcquisitionLegendMin,
         PerAcquisitionLegendMax, StatusResetTicketMin, StatusResetTicketMax, GoldMin, GoldMax, GemMin, GemMax)
};

struct ShopUniformBasic {
  int32_t ShopUniformBasicId{};
  int32_t UniformBasicId{};  // the row of the uniform table
  int32_t UniformNameId{};
  Zez::PriceType PriceType{};
  Decimal PriceBasicValue;
  int8_t PriceDiscountRatio{};
  Decimal PriceValue;
  int16_t UiPosition{};
  bool Enable{};
  FIELDS(ShopUniformBasicId, UniformBasicId, UniformNameId, PriceType, PriceBasicValue, PriceDiscountRatio, PriceValue,
         UiPosition, Enable)

  // These never travel.
  Text ProductNameKr;
  Text ProductNameEn;
  Text ProductNameJp;
  Text ProductNameTw;
  Text ProductNameEs;
  Text ProductNameCn;
  Text ProductNameDe;
  Text ProductNameFr;
};

struct MoneyGoods {
  int32_t ProductId{};     // a ShopGameMoneyId
  Text ProductName;        // in the language that the request named
  int8_t BuyLimitCount{};  // below 1 for no limit
  int32_t SoldOutLinkShopGameMoneyId{};
  int8_t BuyCount{};
  std::optional<TimeSpan> RemainTime;  // none when the sale has no end
  bool EventBadge{};
  FIELDS(ProductId, ProductName, BuyLimitCount, SoldOutLinkShopGameMoneyId, BuyCount, RemainTime, EventBadge)
};

struct BoxGoods {
  int32_t ProductId{};  // a ShopBoxBasicId
  Text ProductName;
  int8_t BuyLimitCount{};  // below 1 for no limit
  int32_t SoldOutLinkShopBoxBasicId{};
  int8_t BuyCount{};
  std::optional<TimeSpan> RemainTime;
  bool EventBadge{};
  FIELDS(ProductId, ProductName, BuyLimitCount, SoldOutLinkShopBoxBasicId, BuyCount, RemainTime, EventBadge)
};

// Has no limit: it is sold out once the account owns the uniform.
struct UniformGoods {
  int32_t ProductId{};      // a ShopUniformBasicId
  int32_t ProductNameId{};  // a system message
  int32_t SoldOutLinkShopUniformBasicId{};
  std::optional<TimeSpan> RemainTime;
  bool EventBadge{};
  FIELDS(ProductId, ProductNameId, SoldOutLinkShopUniformBasicId, RemainTime, EventBadge)
};

struct CostumeGoodsData {
  TimeSpan RemainTime;
  int32_t CostumeBasicId{};
  Zez::PriceType PriceType{};
  Decimal PriceBasicValue;
  int8_t DiscountRatio{};
  Decimal PriceValue;
  FIELDS(RemainTime, CostumeBasicId, PriceType, PriceBasicValue, DiscountRatio, PriceValue)
};

struct ShopDailyDealGoods {
  Ref<Item> GoodsItem;
  Zez::PriceType PriceType{};
  int32_t PriceValue{};
  bool BuyAble{};
  FIELDS(GoodsItem, PriceType, PriceValue, BuyAble)
};

struct ShopDailyDealInfo {
  TimeSpan RemainTime;  // until the deals are renewed
  int32_t CurrentResetCount{};
  int32_t MaxResetCount{};
  int32_t ResetCost{};  // in gems
  int8_t Day{};         // names this set of deals; a buy sends it back
  bool AdReset{};       // the free reset after an advert is used up
  List<Ref<ShopDailyDealGoods>> DailyDealGoodsList;
  FIELDS(RemainTime, CurrentResetCount, MaxResetCount, ResetCost, Day, AdReset, DailyDealGoodsList)
};

}  // namespace Zez
