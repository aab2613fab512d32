// Not called by the game: GetPackageName.
// Bundles of items in the shop, and campaigns of bundles that are bought one after the other.
#pragma once

#include <optional>

#include "engine/base/Decimal.h"
#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "protocol/core/AccountEnums.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/records/Item.h"

namespace Zez {

struct PackageBasic {
  int32_t PackageBasicId{};
  Zez::PackageType PackageType{};
  Text PackageResource;  // a picture under "Texture/Shop/"
  bool RenewalBadge{};
  Zez::StampType StampType{};
  Text StampValue;             // printed in the stamp
  int8_t Bg{};                 // N for the sprite "BackShopN"
  int32_t PackageDetailMsg{};  // a system message; below 1 for none
  Zez::PriceType PriceType{};
  Decimal PriceValue;
  Text PackageNameKr;
  Text PackageNameEn;
  Text PackageNameJp;
  Text PackageNameTw;
  Text PackageNameEs;
  Text PackageNameCn;
  Text PackageNameDe;
  Text PackageNameFr;
  Text PackageInfoPopUpKr;
  Text PackageInfoPopUpEn;
  Text PackageInfoPopUpJp;
  Text PackageInfoPopUpTw;
  Text PackageInfoPopUpEs;
  Text PackageInfoPopUpCn;
  Text PackageInfoPopUpDe;
  Text PackageInfoPopUpFr;
  Text Unnamed26;
  Text Unnamed27;
  Text Unnamed28;
  int32_t UiPosition{};
  bool Sale{};
  bool Enable{};
  FIELDS(PackageBasicId, PackageType, PackageResource, RenewalBadge, StampType, StampValue, Bg, PackageDetailMsg,
         PriceType, PriceValue, PackageNameKr, PackageNameEn, PackageNameJp, PackageNameTw, PackageNameEs,
         PackageNameCn, PackageNameDe, PackageNameFr, PackageInfoPopUpKr, PackageInfoPopUpEn, PackageInfoPopUpJp,
         PackageInfoPopUpTw, PackageInfoPopUpEs, PackageInfoPopUpCn, PackageInfoPopUpDe, PackageInfoPopUpFr, Unnamed26,
         Unnamed27, Unnamed28, UiPosition, Sale, Enable)

  Text GetPackageName(Language language) const;
};

// One line of a package's contents.
struct PackageItem {
  int32_t PackageBasicId{};
  Zez::ItemType ItemType{};
  int32_t BasicId{};
  int8_t CardKind{};
  int32_t Count{};
  FIELDS(PackageBasicId, ItemType, BasicId, CardKind, Count)
};

// Where the account stands with one package.
struct PackageGoods {
  int32_t ProductId{};  // a PackageBasicId
  Text ProductName;
  int8_t BuyLimitCount{};  // 0 for no limit
  int32_t SoldOutLinkPackageBasicId{};
  int8_t BuyCount{};
  int8_t OpenWeek{};                   // the daily package's place in the week, from 1; 0 for other packages
  std::optional<TimeSpan> RemainTime;  // none when the sale has no end
  FIELDS(ProductId, ProductName, BuyLimitCount, SoldOutLinkPackageBasicId, BuyCount, OpenWeek, RemainTime)
};

// A step, which opens when the step before it is bought, or a bonus.
struct StepPackageGoods {
  int32_t StepPackageId{};
  int8_t Step{};       // from 1
  int8_t BonusStep{};  // the step that opens this bonus; 0 for a step
  Text PackageResource;
  int8_t Bg{};
  Zez::PriceType PriceType{};  // None when it is free
  Decimal PriceValue;
  Text ProductName;
  Text Unnamed8;
  Text Unnamed9;
  bool Purchased{};
  List<Ref<Item>> StepPackageItems;
  FIELDS(StepPackageId, Step, BonusStep, PackageResource, Bg, PriceType, PriceValue, ProductName, Unnamed8, Unnamed9,
         Purchased, StepPackageItems)
};

// The running campaign.
struct StepPackageInfo {
  int32_t StepPackageBasicId{};
  Text Name;
  int8_t BG{};
  Text StepPackageResource;
  Text StepPackageResourceBg;
  List<Ref<StepPackageGoods>> Goods;
  TimeSpan RemainTime;
  bool Selling{};
  List<Text> Unnamed8;
  List<Text> Unnamed9;
  FIELDS(StepPackageBasicId, Name, BG, StepPackageResource, StepPackageResourceBg, Goods, RemainTime, Selling, Unnamed8,
         Unnamed9)
};

struct PackageItemInfo {
  int32_t PackageItemId{};
  Zez::ItemType ItemType{};
  int32_t ItemId{};
  int32_t ItemCount{};
  int32_t ProvideTerm{};
  PackageProvideAccessType ProvideAccessType{};
  FIELDS(PackageItemId, ItemType, ItemId, ItemCount, ProvideTerm, ProvideAccessType)
};

// A package with its contents and its sale state in one record. No message carries this.
struct PackageInfo {
  int32_t ProductId{};
  Zez::PackageType PackageType{};
  int32_t PackageOpenValue{};
  Zez::StampType StampType{};
  Text StampValue;
  Zez::PriceType PriceType{};
  Decimal PriceBasicValue;
  Decimal PriceValue;
  int32_t PriceDiscountRatio{};
  int32_t PreviousNationalRank{};
  int32_t BuyCount{};
  int32_t BuyLimit{};
  int32_t TotalCount{};
  TimeSpan RemainTime;
  TimeSpan PurchaseRemainTime;
  bool IsLimitTime{};
  int32_t CoolTimeDay{};
  Text ProductName;
  Text ProductInfoPopUp;
  Text ProductResource;
  Text ProductFrontResource;
  Text Unnamed21;
  Text Unnamed22;
  Text Unnamed23;
  int32_t UIPosition{};
  bool PackageSale{};
  List<Ref<PackageItemInfo>> PackageItemInfos;
  Text Unnamed27;
  FIELDS(ProductId, PackageType, PackageOpenValue, StampType, StampValue, PriceType, PriceBasicValue, PriceValue,
         PriceDiscountRatio, PreviousNationalRank, BuyCount, BuyLimit, TotalCount, RemainTime, PurchaseRemainTime,
         IsLimitTime, CoolTimeDay, ProductName, ProductInfoPopUp, ProductResource, ProductFrontResource, Unnamed21,
         Unnamed22, Unnamed23, UIPosition, PackageSale, PackageItemInfos, Unnamed27)
};

}  // namespace Zez
