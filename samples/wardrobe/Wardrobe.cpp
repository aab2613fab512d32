// Uniforms and costumes, on a server that sells and keeps them.
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "ui/team/LobbyManageUI.h"
#include "ui/wardrobe/CostumeBuyPopup.h"
#include "ui/wardrobe/CostumePopup.h"

namespace {

void OpenWardrobeOf(int card) {
  Stage::StartInLobby();
  Open<CostumePopup>()->SetPopup(UserData::Instance()->team->GetPlayerData(card), {});
}

}  // namespace

SAMPLE(UniformManageUI) {
  Stage::StartInLobby();
  Open<LobbyManageUI>()->object->GetBelow<CustomToggleTap>()->SetTap(3);
}

SAMPLE(CostumePopup) { OpenWardrobeOf(100051); }
SAMPLE(PitchersCostumes) { OpenWardrobeOf(200035); }

SAMPLE(CostumeBuyPopup) {
  Stage::StartInLobby();
  Open<CostumeBuyPopup>()->SetPopup(UserData::Instance()->shopData->FindCostumeGoods(1000541), {});
}
