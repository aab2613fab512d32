/*
 * Picks the sprite's image by whether the advert membership is active, on each showing and on shop
 * updates while shown.
 */
#include "ui/events/AdIcon.h"

#include "app/lobby/LobbyController.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"

KNOWN_TO_LAYOUTS(AdIcon)

void AdIcon::OnCreate() { WhileShown(&LobbyController::shopUpdate, &AdIcon::Setting); }

void AdIcon::Setting() {
  object->Get<Sprite>()->image = UserData::Instance()->shopData->IsAdMemberShipActive() ? "CfPassIcon" : "CfIcon";
}
