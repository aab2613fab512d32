// The shop's tabs and popups, on a server that sells.
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/TouchArea.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "samples/Stage.h"
#include "ui/lobby/LobbyBaseUI.h"
#include "ui/offers/HonorShopGoods.h"
#include "ui/shop/BoxItemInfoPop.h"
#include "ui/shop/ShopDailyPackPop.h"
#include "ui/shop/ShopItemInfoPop.h"

namespace {

// Opens the shop at a part and runs frames until the lobby has the page. Returns the page's
// object, so that a sample can look for buttons below it.
Ref<SceneObject> OpenShop(E_TYPE_SHOPENTER part) {
  Stage::StartInLobby();
  Common::MoveToShopPage(part);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  for (int frame = 0; !lobby->PageOf(LobbyController::Page::Shop); ++frame) {
    // The check stands before the frame, so 1000 frames are run at most, numbered 0 to 999, and
    // then the sample fails instead of hanging.
    if (frame == 1000) Fail("The shop did not open");
    App::Current().Frame();
  }
  return lobby->PageOf(LobbyController::Page::Shop)->object;
}

// Looks the data up again at each call. It needs a current user, so the samples call it after
// StartInLobby.
ShopData& Shop() { return *UserData::Instance()->shopData; }

}  // namespace

SAMPLE(ShopUI) { OpenShop(E_TYPE_SHOPENTER::DEFAULT); }
SAMPLE(ShopCategoryDailyDeal) {
  // This tab is reached through the toggle: the shop opens at its default part, then the toggle is
  // clicked with the category's number.
  OpenShop(E_TYPE_SHOPENTER::DEFAULT)->GetBelow<CustomToggleTap>()->ToggleClk(+E_CATEGORY::DAILYDEAL);
}
SAMPLE(ShopCategoryBox) { OpenShop(E_TYPE_SHOPENTER::BOX); }
SAMPLE(ShopCategoryCurrency) { OpenShop(E_TYPE_SHOPENTER::GEM); }
SAMPLE(ShopCategoryGold) { OpenShop(E_TYPE_SHOPENTER::GOLD); }
SAMPLE(ShopCategoryUniform) { OpenShop(E_TYPE_SHOPENTER::UNIFORM); }
SAMPLE(ShopCategoryMembership) {
  OpenShop(E_TYPE_SHOPENTER::DEFAULT)->GetBelow<CustomToggleTap>()->ToggleClk(+E_CATEGORY::MEMBERSHIP);
}
SAMPLE(ShopCategoryHonor) { OpenShop(E_TYPE_SHOPENTER::HONOR); }
SAMPLE(HonorBoxOdds) {
  constexpr int GrandBox = 3;  // In the list.
  OpenShop(E_TYPE_SHOPENTER::HONOR);
  // Index 3 is the fourth HonorShopGoods in the scene, so the sample depends on the order of the
  // list. The goods exist once OpenShop has returned, and the tap goes to the tip button below
  // that one.
  Scenes::Current().FindAll<HonorShopGoods>().at(GrandBox)->object->FindBelow("btn_Boxtip")->Get<TouchArea>()->Tap();
}

SAMPLE(BoxItemInfoPop) {
  Stage::StartInLobby();
  // The popup is opened first and filled after, the order that all the popups with SetPopup here
  // follow.
  Open<BoxItemInfoPop>()->SetPopup(Shop().boxGoods[0]);
}

// As an account of a high class sees it.
SAMPLE(BoxWithChances) {
  Stage::StartInLobby();
  const Ref<BoxGoodsData> goods = Shop().boxGoods[2];
  // The numbers are written straight into the client's box before SetPopup is given the goods. No
  // server is asked, so they last only as long as this data does.
  goods->box->PerKindLegend = goods->box->PerKindAllStar = goods->box->PerKindMajor = 1;
  goods->box->AcquisitionAllStar = goods->box->AcquisitionLegend = 1;
  Open<BoxItemInfoPop>()->SetPopup(goods);
}

SAMPLE(BoxOdds) {
  Stage::StartInLobby();
  const auto popup = Open<BoxItemInfoPop>();
  popup->SetPopup(Shop().boxGoods[0]);
  // The button is tapped after SetPopup, when the popup already knows whose odds to show.
  popup->object->FindBelow("btn_shopBoxDesc")->Get<TouchArea>()->Tap();
}

SAMPLE(StarPieceBox) {
  Stage::StartInLobby();
  // Picked by its type and not by an index, so the sample still finds the box when the goods are
  // reordered.
  const auto pieces = [](const auto& box) { return box->boxBasic->BoxType == Zez::BoxType::ShopStarPiece; };
  Open<BoxItemInfoPop>()->SetPopup(Shop().boxGoods.Find(pieces));
}

SAMPLE(CertainBox) {
  Stage::StartInLobby();
  // The same popup class on another layout, chosen by path. It is given a box from
  // ShopBoxBasicList and not an entry of boxGoods, as the other samples do.
  Open<BoxItemInfoPop>({.path = BoxItemInfoPop::CertainBoxPath})->SetPopup(Shop().ShopInfoData->ShopBoxBasicList[2]);
}

SAMPLE(ShopItemInfoPop) {
  Stage::StartInLobby();
  Open<ShopItemInfoPop>()->SetPopup(Shop().gemGoods.Last());
}

SAMPLE(UniformInfoPop) {
  Stage::StartInLobby();
  Open<ShopItemInfoPop>()->SetPopup(Shop().uniformGoods[0]);
}

SAMPLE(ShopDailyPackPop) {
  Stage::StartInLobby();
  Open<ShopDailyPackPop>();
}
