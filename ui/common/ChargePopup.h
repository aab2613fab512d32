// The message box that asks before a purchase: its price is the button. Whether the player can pay is for `buy` to ask.
//
//   CreateChargePopup({.text = TextOf(Shop_Purchase), .price = 300, .priceType = Gem, .buy = {this, &Shop::Buy}});
#pragma once

#include "core/ui/DefaultPopupUI.h"
#include "engine/base/Decimal.h"
#include "protocol/core/ItemEnums.h"

struct ChargeBox {
  std::string title;  // "Notice" if it is empty.
  std::string text;
  Decimal basicPrice;  // Before a discount, if there is one.
  Decimal price;
  Zez::PriceType priceType{};
  Action<> buy, closed;
};

Ref<DefaultPopupUI> CreateChargePopup(const ChargeBox& box);
