/*
 * Runs the bottom bar of the lobby: its new marks, the challenge lock, the team logo and the
 * clicks that open popups or change the page. PageStateSet shows the bar on the home page only and
 * redraws its parts on arrival. In between, LobbyController's events each refresh just the part
 * they concern. Everything drawn is read from UserData at that moment; the bar keeps no copy.
 */
#include "ui/lobby/BasicBottomUI.h"

#include "app/common/Emblems.h"
#include "app/common/Prices.h"
#include "app/lobby/Entries.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/UserOpeningMissionData.h"
#include "model/progress/UserSuperSevenData.h"
#include "model/shop/ShopData.h"
#include "ui/events/SuperSevenPop.h"
#include "ui/inventory/InventoryPop.h"
#include "ui/lobby/ChallengeMode.h"
#include "ui/lobby/LobbyIconBtn.h"
#include "ui/opening/TrainingCenterGoPopup.h"
#include "ui/team/LobbyManageUI.h"

namespace {

// For who has neither seen the camp nor cleared its first mission.
bool IsCampPromptDue() {
  const auto& missions = UserData::Instance()->openingMissionData->Missions;
  // The test for an empty list must stand before missions[0]; without missions no prompt is due.
  return !UserData::openingMissionPopupOpen.Get() && !missions.empty() && !missions[0]->Cleared;
}

}  // namespace

SCREEN(BasicBottomUI, Screen,
  WIDGETS(botParentObj, lobbyIconBtns, txt_Logo, shopEventObj, shopMemberShipObj, shopMemberShipRewardObj,
          btn_ChallengeLock, new_ChallengeContents, tutorialEffObj)
  EVENTS(OnClickCrestmark, OnClickChallenge, OnClickBtn))
SCREEN_PATH(BasicBottomUI, "UI/Prefabs/lobby/BottomUI")

void BasicBottomUI::OnCreate() {
  // Each event is tied to the narrowest update that covers it. ModeButtonSet has no event, so the
  // challenge lock and its new mark change only through PageStateSet.
  WhileShown(&LobbyController::superSevenUpdate, &BasicBottomUI::SuperSevenUpdateUI);
  WhileShown(&LobbyController::playerCardUpdate, &BasicBottomUI::TeamManageUpdateUI);
  WhileShown(&LobbyController::inventoryUpdate, &BasicBottomUI::InventoryUpdateUI);
  WhileShown(&LobbyController::shopUpdate, &BasicBottomUI::ShopUpdateUI);
  WhileShown(&LobbyController::clubUpdate, &BasicBottomUI::ClubUpdateUI);
  WhileShown(&LobbyController::profileUpdate, &BasicBottomUI::LogoUpdate);
}

void BasicBottomUI::PageStateSet(LobbyController::Page page) {
  botParentObj->SetActive(page == LobbyController::Page::Home);
  // On other pages the bar is hidden, and the next arrival at the home page draws it afresh.
  if (page != LobbyController::Page::Home) return;
  ModeButtonSet();
  LogoUpdate();
  SuperSevenUpdateUI();
  InventoryUpdateUI();
  ShopUpdateUI();
  ClubUpdateUI();
}

void BasicBottomUI::ModeButtonSet() {
  const auto modes = ChallengeMode::All();
  // The first mode stands for the whole button: while it is closed the lock shows, and
  // OnClickChallenge tests the same mode.
  btn_ChallengeLock->SetActive(!modes.front().IsOpen());
  // Lit as long as at least one open mode has not been seen; closed modes do not count.
  new_ChallengeContents->SetActive(
      std::ranges::any_of(modes, [](const ChallengeMode& mode) { return mode.IsOpen() && !mode.seenOpen.Get(); }));
}

void BasicBottomUI::SetBottomButtonNew(E_BottomBtn btnType, bool newEnable) {
  // The enum value is the array index, so the icons must be laid out in the order of E_BottomBtn.
  // MAX is no icon, and at() throws for it.
  lobbyIconBtns.at(+btnType)->NewIconEnable(newEnable);
}

void BasicBottomUI::LogoUpdate() {
  txt_Logo->picture = Common::GetLogoTextureSmall(UserData::Instance()->CurrentLogoID);
}

void BasicBottomUI::SuperSevenUpdateUI() {
  SetBottomButtonNew(E_BottomBtn::MISSION, UserData::Instance()->userSuperSeven->RewardExist());
}

void BasicBottomUI::TeamManageUpdateUI() {
  SetBottomButtonNew(E_BottomBtn::TEAM, UserData::Instance()->ManageNewExist());
}

void BasicBottomUI::InventoryUpdateUI() {
  // An inventory change can affect the team mark too, so both are refreshed. PageStateSet relies
  // on this and does not call TeamManageUpdateUI itself.
  TeamManageUpdateUI();
  SetBottomButtonNew(E_BottomBtn::INVENTORY, UserData::Instance()->InventoryNewExist());
}

void BasicBottomUI::ShopUpdateUI() {
  const Ref<ShopData> shop = UserData::Instance()->shopData;
  shopEventObj->SetActive(shop->isExistEventGoods(E_CATEGORY::MAX));
  shopMemberShipObj->SetActive(shop->MemberShipActiveExist());
  shopMemberShipRewardObj->SetActive(shop->MemberShipRewardExist());
  // One reason is enough for the mark: either of the two ad rewards not yet taken, or a step
  // package reward waiting.
  SetBottomButtonNew(E_BottomBtn::SHOP, !shop->AdRewarded || !shop->AdMoneyRewarded || shop->StepPackageRewardable());
}

void BasicBottomUI::ClubUpdateUI() { SetBottomButtonNew(E_BottomBtn::CLUB, UserData::Instance()->ClubAlarmExist()); }

void BasicBottomUI::OnClickCrestmark() {
  AudioManager::Instance()->PlayUINormalClk();
  // The order sets which comes first: the camp prompt, then the power video, then the page. Each
  // of the first two ends the click, so the player has to press again to go on. The cast to void
  // drops the popup that Open returns.
  if (IsCampPromptDue()) return void(Open<TrainingCenterGoPopup>());
  if (Common::ShowPowerVideoIfDue()) return;
  LobbyController::Instance()->ChangePage(LobbyController::Page::Crestmark);
}

void BasicBottomUI::OnClickChallenge() {
  AudioManager::Instance()->PlayUINormalClk();
  // While the first mode is closed the test stops there, so the power video is not asked for.
  if (!ChallengeMode::All().front().CheckOpen() || Common::ShowPowerVideoIfDue()) return;
  LobbyController::Instance()->ChangePage(LobbyController::Page::GameMode);
}

void BasicBottomUI::OnClickBtn(int btnIdx) {
  // btnIdx follows E_BottomBtn, as in SetBottomButtonNew. The club leaves before the click sound
  // below, which would otherwise play twice.
  if (E_BottomBtn(btnIdx) == E_BottomBtn::CLUB) return Common::EnterClub();  // Which clicks as it opens.
  AudioManager::Instance()->PlayUINormalClk();
  switch (E_BottomBtn(btnIdx)) {
    case E_BottomBtn::TEAM: return void(Open<LobbyManageUI>());
    case E_BottomBtn::INVENTORY: return void(Open<InventoryPop>());
    case E_BottomBtn::SHOP: return Common::MoveToShopPage(E_TYPE_SHOPENTER::DEFAULT);
    case E_BottomBtn::MISSION: return void(Open<SuperSevenPop>());
    default: break;
  }
}
