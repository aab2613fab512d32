/*
 * Shows one card and picks which of two embedded pages grows it: the level page, or the upgrade
 * page when an upgrade is due. SetPopup stores the card and sets the model and name once; UpdateUI
 * redraws what growth can change. The pages and the charge, promote and reset popups all get
 * UpdateUI as their callback, so a change reported there comes back here, may swap the page, and
 * is passed on to the opener.
 */
#include "ui/growth/GrowthPop.h"

#include "app/common/HelpPages.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetTable.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserPlayerData.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/UIModelView.h"
#include "ui/charging/XpChargePop.h"
#include "ui/growth/GrowthLvUP.h"
#include "ui/growth/GrowthUpgrade.h"
#include "ui/growth/StarPromotePop.h"
#include "ui/growth/StatResetPop.h"

SCREEN(GrowthPop, Screen,
  WIDGETS(modelView, lb_Name, playerCard, lvupPage, upgradePage, buttonGrid, btn_Promote, btn_Reset, promoteNewIcon)
  EVENTS(HelpClk, ChargeClk, InfoClk, PromoteClk, ResetClk))
SCREEN_PATH(GrowthPop, "UI/Prefabs/growth/Growth")

void GrowthPop::SetPopup(const Ref<UserPlayerData>& playerData, Action<Ref<UserPlayerData>> changed) {
  // The card and callback must be in place before UpdateUI, which reads the one and runs the
  // other. The opener is therefore called once on opening too, before anything has grown.
  player = playerData;
  updatePlayerCall = std::move(changed);
  modelView->Init(UIModelView::E_DEPTH::DEPTHM2);
  modelView->ModelSet(player);
  modelView->GetCharacterManager()->SetLobbyAni("Wait");
  lb_Name->text = player->name();
  UpdateUI();
}

void GrowthPop::UpdateUI() {
  const auto hasOpened = [this](E_CONTENTS_OPEN_TYPE content) {
    // Reaching the opening upgrade is enough: if content opens at 3, a card at 3 has it and a card
    // at 2 does not.
    return player->upgrade >= Tables().contentsOpenTable.GetContentsOpenUpgrade(content, player->rarity);
  };
  playerCard->Setting(player);
  btn_Promote->SetActive(hasOpened(E_CONTENTS_OPEN_TYPE::PROMOTE));
  btn_Reset->SetActive(hasOpened(E_CONTENTS_OPEN_TYPE::RESET));
  // Comes after both SetActive calls, since they decide which buttons the grid has to place.
  buttonGrid->Reposition();
  promoteNewIcon->SetActive(player->PromoteAbleCheck(true));

  const bool isUpgradeDue = player->IsUpgradeStat();
  lvupPage->object->SetActive(!isUpgradeDue);
  upgradePage->object->SetActive(isUpgradeDue);
  // Both branches are cast to the base Ref because the conditional operator needs one common type.
  const Ref<GrowthPage> page = isUpgradeDue ? Ref<GrowthPage>(upgradePage) : Ref<GrowthPage>(lvupPage);
  // Init draws the page without running the callback, so handing it UpdateUI does not loop.
  page->Init(player, {this, &GrowthPop::UpdateUI});
  updatePlayerCall(player);
}

void GrowthPop::HelpClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open({.path = "UI/Prefabs/growth/GrowthInfoPopupUI"});
}

void GrowthPop::ChargeClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<XpChargePop>()->Init(player, {this, &GrowthPop::UpdateUI});
}

void GrowthPop::PromoteClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<StarPromotePop>()->Init(player, {this, &GrowthPop::UpdateUI});
}

void GrowthPop::ResetClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<StatResetPop>()->Init(player, {this, &GrowthPop::UpdateUI});
}

void GrowthPop::InfoClk() { Common::ShowHelpArticle("growthHelpArticle"); }
