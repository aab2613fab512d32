/*
 * Lets the player choose a country and pay if the change has a price. SetPop looks up the cost and
 * gives the list ButtonStateSet as its callback, which switches between the plain and the priced
 * button. OnClickOK checks the price before sending the request, and the answer then updates the
 * count of changes, the country and the money together.
 */
#include "ui/profile/UserNationPop.h"

#include "app/common/Prices.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/StatusTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/common/NationListUI.h"

namespace {

constexpr int CountryResetType = 2;

}  // namespace

SCREEN(UserNationPop, Screen,
  WIDGETS(nationList, btn_OK, btn_Dia, price, lb_Ok)
  EVENTS(OnClickOK))
SCREEN_PATH(UserNationPop, "UI/Prefabs/profile/ChangeNationPopUpUI")

Ref<UserNationPop> UserNationPop::CreateNationChangePop() {
  const auto popup = Open<UserNationPop>();
  popup->SetPop();
  return popup;
}

void UserNationPop::SetPop() {
  const UserData& user = *UserData::Instance();
  // The row is that of the next change: an account with 0 changes behind it looks up number 1, one
  // with 2 looks up number 3.
  resetTable = Tables().resetCostTable.GetResetData(CountryResetType, user.CountryChangeCount + 1);
  nationList->SetList(user.Country, {this, &UserNationPop::ButtonStateSet});
  // Comes last because it reads both the cost row and the list's choice.
  ButtonStateSet();
}

// An account may have no country of the list.
bool UserNationPop::IsCurrentChosen() const {
  return nationList->Chosen().empty() || nationList->Chosen() == UserData::Instance()->Country;
}

void UserNationPop::ButtonStateSet() {
  // The price is rounded before the test, with halves going to the even number, so 0.5 counts as
  // free and 1.5 as costing. Keeping the current country never costs.
  const bool costs = !IsCurrentChosen() && resetTable->PriceValue.RoundHalfToEven() > 0;
  btn_OK->SetActive(!costs);
  btn_Dia->SetActive(costs);
  price->Setting(resetTable->PriceValue, Zez::PriceType(resetTable->PriceType));
  lb_Ok->text = TextOf(IsCurrentChosen() ? SysMessageType::Common_Confirm : SysMessageType::Userprofile_1timeFree);
}

void UserNationPop::OnClickOK() {
  AudioManager::Instance()->PlayUIConfirmClk();
  // Choosing nothing counts as keeping the current country, so this closes the popup without
  // sending an empty code.
  if (IsCurrentChosen()) return object->Destroy();
  if (!Common::CheckPrice(Zez::PriceType(resetTable->PriceType), resetTable->PriceValue)) return;
  const auto message = New<ZezGame::CountryChangeReq>();
  message->CountryCode = nationList->Chosen();
  Quintaro2WebClient::Request(message, true, {this, &UserNationPop::RcvCountryChange});
}

void UserNationPop::RcvCountryChange(Ref<ZezGame::CountryChangeReq> request, Ref<ZezGame::CountryChangeRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  user->CountryChangeCount = answer->ChangeCount;
  // Taken from the request that was answered, not from the list, so it is the country that was
  // actually sent.
  user->Country = request->CountryCode;
  user->money->UpdateMoney(answer->Money);
  user->rankingInfo->NationRankData = {};  // The new country has a rank of its own.
  // Comes after all the fields are set, since the profile screen reads the country and the ranking
  // data anew when told.
  NotifyLobby(&LobbyController::profileUpdate);
  object->Destroy();
}
