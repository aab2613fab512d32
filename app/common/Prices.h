// The steps before paying: whether the player can, the way to the shop when not, and paying with an advert.
//
//   if (!Common::CheckPrice(goods->PriceType, goods->PriceValue)) return;
#pragma once

#include "app/ads/AdMediationClient.h"
#include "engine/base/Decimal.h"
#include "engine/base/Geometry.h"
#include "protocol/core/ItemEnums.h"

// The part of the shop that a screen asks for.
ENUM(E_TYPE_SHOPENTER, int32_t, DEFAULT, BOX, GOLD, GEM, UNIFORM, PACKAGE, DAILYDEAL, MEMBERSHIP, HONOR, MAX)

namespace Common {

// Whether the wallet covers the price, rounded half to even. If gold or gems are short, a box offers the shop.
bool CheckPrice(Zez::PriceType priceType, const Decimal& price);
// Of a price that it does not cover.
constexpr Color GetMoneyNeedsColor() { return {0.9433962f, 0.2778045f, 0.2358491f}; }

void CreateNeedGoldPopup();
void CreateNeedGemPopup();
void CreateNeedPlayerCardPopup();
void CreateNeedPiecePopup();
// From any scene.
void MoveToShopPage(E_TYPE_SHOPENTER enterType);
// For the home page: goes where that was asked to go from another scene.
void MoveToPendingShopPage();

// `endCall` runs when the advert has been watched to its end, or at once for who has the advert pass.
void ShowAd(AdMediationClient::AdType adType, Action<> endCall);

}  // namespace Common
