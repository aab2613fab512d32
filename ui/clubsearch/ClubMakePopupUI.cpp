#include "ui/clubsearch/ClubMakePopupUI.h"

#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "engine/base/Records.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"
#include "ui/club/ClubPopupUI.h"
#include "ui/clubsearch/ClubCountryUI.h"
#include "ui/clubsearch/ClubJoinConditionUI.h"
#include "ui/clubsearch/ClubNationPopup.h"
#include "ui/clubsearch/ClubTrophyLimitUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/lobby/BasicTopUI.h"

namespace {

constexpr size_t ShortestClubName = 2, LongestClubName = 12;

Row<QuintaroTable::ClubEditCost> FoundingCost() {
  return Tables().clubEditCostTable[QuintaroTable::ClubEditCost::FoundingRow];
}

}  // namespace

SCREEN(ClubMakePopupUI, Screen,
  WIDGETS(inputName, inputNotice, nation, clubTrophyLimit, joinCondition, createBtn, price)
  EVENTS(OnClickNation, OnClickCreate))
SCREEN_PATH(ClubMakePopupUI, "UI/Prefabs/clubsearch/ClubMakePopupUI")

void ClubMakePopupUI::OnCreate() {
  nation->Setting(UserData::Instance()->Country);
  clubTrophyLimit->Setting(0);
  joinCondition->Setting(Zez::ClubJoinCondition::Free);
  price->Setting(FoundingCost()->PriceValue, FoundingCost()->PriceValue, FoundingCost()->PriceType);
}

void ClubMakePopupUI::OnFrame() { createBtn->interactable = !inputName->Text().empty(); }

void ClubMakePopupUI::OnClickNation() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubNationPopup>()->SetPop({nation, &ClubCountryUI::Setting});
}

void ClubMakePopupUI::OnClickCreate() {
  AudioManager::Instance()->PlayUIConfirmClk();
  const size_t length = Unicode::TextElementCount(inputName->Text());
  if (length < ShortestClubName || length > LongestClubName) {
    CreateDefaultPopup({.text = TextOf(SysMessageType::Login_InfoNickName)});
    return;
  }
  if (!Common::CheckPrice(FoundingCost()->PriceType, FoundingCost()->PriceValue)) return;

  const auto message = New<ZezGame::ClubCreateReq>();
  message->Name = inputName->Text();
  message->Country = nation->country;
  message->TrophyLimit = clubTrophyLimit->GetTrophyLimit();
  message->JoinCondition = joinCondition->joinCondition;
  message->Introduce = inputNotice->Text();
  Quintaro2WebClient::Request(message, true, {this, &ClubMakePopupUI::RcvClubCreate});
}

void ClubMakePopupUI::RcvClubCreate(Ref<ZezGame::ClubCreateRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  user->money->UpdateMoney(answer->Money);
  user->myClub = Clone(answer->ClubInfo->ClubInfoBasic);
  user->myClubPosition = Zez::ClubPositionType::Master;
  user->myClubAttend = true;
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  lobby->topUI->UpdateUI();
  UIManager::Instance()->ClearPopup();
  Open<ClubPopupUI>()->SetClanData(answer->ClubInfo);
}
