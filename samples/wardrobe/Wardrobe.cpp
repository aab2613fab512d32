// Uniforms and costumes, on a server that sells and keeps them.
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/TouchArea.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "ui/team/LobbyManageUI.h"
#include "ui/wardrobe/CostumeBuyPopup.h"
#include "ui/wardrobe/CostumePopup.h"
#include "ui/wardrobe/UniformListUI.h"

namespace {

// The uniforms are a tab of the team's page, so that page is opened and turned to tab 3.
void OpenUniforms() {
  Stage::StartInLobby();
  Open<LobbyManageUI>()->object->GetBelow<CustomToggleTap>()->SetTap(3);
}

// This machine's server never has one.
void StartWithASale() {
  Stage::StartInLobby();
  for (const auto& offer : UserData::Instance()->shopData->costumeGoods) {
    // Each costume offer gets the same price and discount. They are written into the client's shop
    // data, so a popup must be opened after this to show them.
    offer->goods->PriceBasicValue = 400;
    offer->goods->DiscountRatio = 25;
  }
}

// Shows the costumes of one card, found by its id in the player's team, with the sale already set.
void OpenWardrobeOf(int card) {
  StartWithASale();
  Open<CostumePopup>()->SetPopup(UserData::Instance()->team->GetPlayerData(card), {});
}

}  // namespace

SAMPLE(UniformManageUI) { OpenUniforms(); }
SAMPLE(UniformBonuses) {
  constexpr int EmberSalamanders = 5;  // In the list.
  OpenUniforms();
  // Index 5 is the sixth uniform in the scene. The list exists only after OpenUniforms, and a
  // change in its order would tap another one.
  Scenes::Current().FindAll<UniformListUI>().at(EmberSalamanders)->object->Get<TouchArea>()->Tap();
}

SAMPLE(CostumePopup) { OpenWardrobeOf(100051); }
SAMPLE(PitchersCostumes) { OpenWardrobeOf(200035); }

SAMPLE(CostumeBuyPopup) {
  StartWithASale();
  // The offer is looked up by the costume's id after the sale is set, so it carries the changed
  // price.
  Open<CostumeBuyPopup>()->SetPopup(UserData::Instance()->shopData->FindCostumeGoods(1000541), {});
}
