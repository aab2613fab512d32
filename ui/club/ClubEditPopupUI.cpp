/*
 * Shows the club's settings and sends those that are saved together when OK is clicked. Setting
 * fills the widgets from the club, and OnClickOK reads the new values back out of them, so until
 * then the widgets alone hold the edits. Country, name and size go to popups of their own, which
 * are handed resetClub to report the changed club. Dismissal asks first, and its answer clears the
 * club from the account and closes the popups.
 */
#include "ui/club/ClubEditPopupUI.h"

#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMessages.h"
#include "protocol/club/ClubSettingMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/club/ClubExpansionPopupUI.h"
#include "ui/club/ClubNameChangePopupUI.h"
#include "ui/clubsearch/ClubCountryUI.h"
#include "ui/clubsearch/ClubJoinConditionUI.h"
#include "ui/clubsearch/ClubNationPopup.h"
#include "ui/clubsearch/ClubTrophyLimitUI.h"
#include "ui/lobby/BasicTopUI.h"

SCREEN(ClubEditPopupUI, Screen,
  WIDGETS(clubName, memberCountLabel, managerCountLabel, aceCountLabel, expandMemberBtn, nation, trophyLimitUI)
  WIDGETS(joinCondition, inputNotice, recommendObj, recommendLock)
  EVENTS(OnClickRecommend, OnClickOK, OnClickNation, OnClickName, OnClickExpand, OnClickDismiss))
SCREEN_PATH(ClubEditPopupUI, "UI/Prefabs/club/ClubEditPopupUI")

void ClubEditPopupUI::Setting(const Ref<Zez::ClubInfo>& newInfo, Action<Ref<Zez::ClubInfo>> changed) {
  resetClub = std::move(changed);
  info = newInfo;
  const Zez::ClubInfoBasic& basic = *info->ClubInfoBasic;
  clubName->text = basic.Name;
  nation->Setting(basic.Country);
  expandMemberBtn->interactable = info->CanUpgradeMember;
  memberCountLabel->text = Format("{0}/{1}", basic.MemberCount, basic.MemberMaxCount);
  managerCountLabel->text = Format("{0}/{1}", info->ManagerCount, info->MaxManagerCount);
  aceCountLabel->text = Format("{0}/{1}", info->AceCount, info->MaxAceCount);
  trophyLimitUI->Setting(basic.TrophyLimit);
  joinCondition->Setting(basic.JoinCondition);
  // The limit is for what is typed here. Another server may have allowed more.
  inputNotice->limit = std::max<int>(inputNotice->limit, Unicode::TextElementCount(info->Introduce));
  // Comes after the limit is raised, so that the field has room for the text: with a limit of 50
  // and an introduction of 60, the limit is 60 by now.
  inputNotice->SetText(info->Introduce);
  // Recommendable shows neither lock nor mark, Recommending shows both, and any other state shows
  // the lock alone.
  recommendLock->SetActive(info->ClubRecommendState != Zez::ClubRecommendState::Recommendable);
  recommendObj->SetActive(info->ClubRecommendState == Zez::ClubRecommendState::Recommending);
}

// What is saved.

void ClubEditPopupUI::OnClickRecommend() {
  AudioManager::Instance()->PlayUIConfirmClk();
  if (!recommendLock->IsActive()) recommendObj->SetActive(!recommendObj->IsActive());
}

void ClubEditPopupUI::OnClickOK() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubEditReq>();
  message->TrophyLimit = trophyLimitUI->GetTrophyLimit();
  message->JoinCondition = joinCondition->joinCondition;
  message->ClubIntroduce = inputNotice->Text();
  // Behind the lock the mark tells of a recommendation that already runs, so it is not sent as a
  // new wish.
  message->ClubRecommend = !recommendLock->IsActive() && recommendObj->IsActive();
  Quintaro2WebClient::Request(message, true, {this, &ClubEditPopupUI::RcvEdit});
}

void ClubEditPopupUI::RcvEdit(Ref<ZezGame::ClubEditRes> answer) {
  UserData::Instance()->myClub = answer->Info->ClubInfoBasic;
  // The callback must run before the popup is destroyed, because Release empties it.
  resetClub(answer->Info);
  object->Destroy();
}

// What changes at once. The popups for name and size take the place of this one, and drop what was not saved.

void ClubEditPopupUI::OnClickNation() {
  AudioManager::Instance()->PlayUINormalClk();
  // This popup stays open, so the new country is also passed to its own nation widget.
  Open<ClubNationPopup>()->SetPaidPop({nation, &ClubCountryUI::Setting}, resetClub, nation->country);
}

void ClubEditPopupUI::OnClickName() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubNameChangePopupUI>()->Setting(info->ClubInfoBasic->Name, resetClub);
  // Destroyed last, since the new popup is first given resetClub, which Release empties.
  object->Destroy();
}

void ClubEditPopupUI::OnClickExpand() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubExpansionPopupUI>()->Setting(info, resetClub);
  object->Destroy();
}

void ClubEditPopupUI::OnClickDismiss() {
  // The request goes out from the OK of this popup, so Cancel leaves the club as it is.
  CreateDefaultPopup({.text = TextOf(SysMessageType::Club_Dissolution_Warning),
                      .buttons = ButtonType::OKCancel,
                      .warns = true,
                      .ok = {this, &ClubEditPopupUI::RequestDismiss}});
}

void ClubEditPopupUI::RequestDismiss() {
  Quintaro2WebClient::Request(New<ZezGame::ClubDismissReq>(), true, {this, &ClubEditPopupUI::RcvDismiss});
  Quintaro2WebClient::StayDark();
}

void ClubEditPopupUI::RcvDismiss() {
  // Cleared before the lobby is notified, so that whoever listens to clubUpdate already finds no
  // club. This holds without a lobby too, where the rest is skipped.
  UserData::Instance()->myClub = {};
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  lobby->clubUpdate.Notify();
  lobby->topUI->UpdateUI();
  UIManager::Instance()->ClearPopup();
}
