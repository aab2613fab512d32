/*
 * Decides whether a price can be paid and leads the player to the shop if not. CheckPrice and the
 * CreateNeed popups end in OfferShop, whose Yes button calls MoveToShopPage. From outside the
 * lobby that takes two steps: the wanted page is left in LobbyHandover, the state changes, and
 * MoveToPendingShopPage picks the page up.
 */
#include "app/common/Prices.h"

#include "app/global/LobbyHandover.h"
#include "app/lobby/LobbyController.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "tables/SysMessageTable.h"

namespace {

// In the order of E_TYPE_SHOPENTER. The home page knows no way to the later ones.
constexpr HomeEnterPage ShopEntries[] = {HomeEnterPage::Shop_Default, HomeEnterPage::Shop_Box,
                                         HomeEnterPage::Shop_Gold,    HomeEnterPage::Shop_Gem,
                                         HomeEnterPage::Shop_Uniform, HomeEnterPage::Shop_Pack};

// The button runs long after this call has returned, so the part is captured by value.
void OfferShop(SysMessageType lack, E_TYPE_SHOPENTER part) {
  CreateDefaultPopup({.title = TextOf(SysMessageType::Common_Info),
                      .text = TextOf(lack),
                      .buttons = ButtonType::YesNo,
                      .ok = {Nobody, [part] { Common::MoveToShopPage(part); }}});
}

}  // namespace

bool Common::CheckPrice(Zez::PriceType priceType, const Decimal& price) {
  // Half to even means that 2.5 is checked as 2 and 3.5 as 4.
  if (UserData::Instance()->PriceValueCheck(priceType, price.RoundHalfToEven())) return true;
  // For other price types the answer is false without a popup, so the caller has to tell the
  // player.
  if (priceType == Zez::PriceType::Gold) CreateNeedGoldPopup();
  if (priceType == Zez::PriceType::Gem) CreateNeedGemPopup();
  return false;
}

void Common::CreateNeedGoldPopup() {
  OfferShop(SysMessageType::Card_Growth_ErrorPopUpGoldLack, E_TYPE_SHOPENTER::GOLD);
}

void Common::CreateNeedGemPopup() { OfferShop(SysMessageType::Card_Growth_ErrorPopUpGemLack, E_TYPE_SHOPENTER::GEM); }

void Common::CreateNeedPlayerCardPopup() {
  OfferShop(SysMessageType::Card_Growth_ErrorPopUpCardLack, E_TYPE_SHOPENTER::BOX);
}

void Common::CreateNeedPiecePopup() {
  OfferShop(SysMessageType::Card_Growth_ErrorPopUpPromotePieceLack, E_TYPE_SHOPENTER::BOX);
}

void Common::MoveToShopPage(E_TYPE_SHOPENTER enterType) {
  if (ControllerManager::Instance()->currentState == GameState::Lobby)
    return LobbyController::Instance()->MoveToShop(enterType);
  // GEM is 3 and gives Shop_Gem. DAILYDEAL is 6, past the last of the six entries, so the lobby is
  // entered and homeEnterPage stays as it was.
  if (+enterType < std::ssize(ShopEntries)) LobbyHandover::Current().homeEnterPage = ShopEntries[+enterType];
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}

void Common::MoveToPendingShopPage() {
  // The exchange clears the request as it is read, so a second call finds None, which is not in
  // the list, and does nothing. The place in the list is the shop part again. The state must be
  // Lobby by now, or MoveToShopPage would only store the page anew.
  const auto entry =
      std::ranges::find(ShopEntries, std::exchange(LobbyHandover::Current().homeEnterPage, HomeEnterPage::None));
  if (entry != std::end(ShopEntries)) MoveToShopPage(E_TYPE_SHOPENTER(entry - ShopEntries));
}

void Common::ShowAd(AdMediationClient::AdType adType, Action<> endCall) {
  // Here endCall runs before ShowAd returns, so callers must have their state ready beforehand.
  if (UserData::Instance()->shopData->IsAdMemberShipActive()) return endCall();
  AdMediationClient::Instance()->ShowAds(adType, std::move(endCall));
}
