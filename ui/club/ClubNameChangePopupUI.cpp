/*
 * Lets the player buy a new name for the club with gems. Setting fills the field with the present
 * name and shows the price, and a check on each frame decides whether the button can be pressed. A
 * click checks the price and sends the name; the answer then brings the new balance and club
 * record, which goes to the opener's callback before the popup destroys itself.
 */
#include "ui/club/ClubNameChangePopupUI.h"

#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubSettingMessages.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/lobby/BasicTopUI.h"

namespace {

// A character outside the basic plane takes two units, so one such emoji already meets the minimum
// and six fill the name.
constexpr size_t FewestNameUnits = 2, MostNameUnits = 12;  // Of UTF-16.

int RenamingCost() { return Tables().clubEditCostTable[QuintaroTable::ClubEditCost::RenamingRow]->PriceValue; }

}  // namespace

SCREEN(ClubNameChangePopupUI, Screen,
  WIDGETS(inputName, changeBtn, cost)
  EVENTS(OnClickChange))
SCREEN_PATH(ClubNameChangePopupUI, "UI/Prefabs/club/ClubNameChangePopupUI")

void ClubNameChangePopupUI::Setting(std::string _beforeName, Action<Ref<Zez::ClubInfo>> _resetClub) {
  beforeName = std::move(_beforeName);
  resetClub = _resetClub;
  inputName->SetText(beforeName);
  cost->Setting(RenamingCost(), RenamingCost(), Zez::PriceType::Gem);
}

void ClubNameChangePopupUI::OnFrame() {
  const size_t length = Unicode::Utf16Length(inputName->Text());
  // The text has to differ from the old name, so that nobody pays for the name they already have.
  changeBtn->interactable = inputName->Text() != beforeName && length >= FewestNameUnits && length <= MostNameUnits;
}

void ClubNameChangePopupUI::OnClickChange() {
  if (!Common::CheckPrice(Zez::PriceType::Gem, RenamingCost())) return;
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubNameChangeReq>();
  message->Name = inputName->Text();
  Quintaro2WebClient::Request(message, true, {this, &ClubNameChangePopupUI::RcvNameChange});
}

void ClubNameChangePopupUI::RcvNameChange(Ref<ZezGame::ClubNameChangeRes> answer) {
  // The balance is updated before the top bar is redrawn, or the bar would still show the gems
  // from before the purchase.
  UserData::Instance()->money->UpdateMoney(answer->Money);
  resetClub(answer->ClubInfo);
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->topUI->UpdateUI();
  object->Destroy();
}
