// What the shop sells besides the daily deals: content/LocalServer/ServerShop.xml.
#pragma once

#include "localserver/rules/Prize.h"
#include "tables/SysMessageType.h"

namespace LocalServer {

// A price, and when and how often it can be paid.
struct ShopOffer {
  PriceType PaidIn{};
  int32_t Price{};
  int32_t PerDay{};
  int32_t OfWeeks{};
  int32_t Week{};
  FIELDS(PaidIn, Price, PerDay, OfWeeks, Week)
};

struct MoneyOffer : ShopOffer {
  int32_t AmountAdded() const { return Amount * Bonus / 100; }

  int32_t ShopGameMoneyId{};
  ItemType Sells{};
  int32_t Amount{};
  int32_t Bonus{};  // In percent.
  FIELDS_AFTER(ShopOffer, ShopGameMoneyId, Sells, Amount, Bonus)
};

struct BoxOffer : ShopOffer {
  int32_t ShopBoxBasicId{};
  int32_t NameId{};
  SysMessageType Hint{};
  Text HintPicture;
  FIELDS_AFTER(ShopOffer, ShopBoxBasicId, NameId, Hint, HintPicture)
};

struct UniformOffer : ShopOffer {
  int32_t ShopUniformBasicId{};
  FIELDS_AFTER(ShopOffer, ShopUniformBasicId)
};

struct ShopOffers {
  static constexpr char File[] = "ServerShop";

  Prize AdvertGift;
  Prize AdvertMoney;
  List<MoneyOffer> Packs;
  List<BoxOffer> Boxes;
  List<UniformOffer> Uniforms;
  FIELDS(AdvertGift, AdvertMoney, Packs, Boxes, Uniforms)
};

}  // namespace LocalServer
