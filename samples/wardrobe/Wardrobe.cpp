// Uniforms and costumes, on a server that sells and keeps them.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "ui/wardrobe/CostumeBuyPopup.h"
#include "ui/wardrobe/CostumePopup.h"

namespace {

void OpenWardrobeOf(int card) {
  Stage::StartInLobby();
  Open<CostumePopup>()->SetPopup(UserData::Instance()->team->GetPlayerData(card), {});
}

}  // namespace

// As the team page holds it.
SAMPLE(UniformManageUI) {
  Stage::StartInLobby();
  Open({.path = "Samples/Uniforms"});
}

SAMPLE(CostumePopup) { OpenWardrobeOf(100051); }
SAMPLE(PitchersCostumes) { OpenWardrobeOf(200035); }

SAMPLE(CostumeBuyPopup) {
  Stage::StartInLobby();
  Open<CostumeBuyPopup>()->SetPopup(UserData::Instance()->shopData->FindCostumeGoods(1000541), {});
}
