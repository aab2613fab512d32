// What the game reports of purchases and adverts.
#pragma once

#include <string_view>

#include "engine/base/Decimal.h"
#include "protocol/records/Item.h"

namespace Common {

// Once an advert at that place has paid out.
void ReportAdView(std::string_view place);

struct Purchase {
  std::string contentType;  // In lower case, as the others: "shopbox", "uniform".
  int contentId = 0;
  Decimal price;
  int64_t quantity = 1;
  Zez::PriceType priceType{};
};
void ReportPurchase(const Purchase& purchase);

}  // namespace Common
