#include "ui/clubsearch/ClubNationPopup.h"

#include "app/common/Prices.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubSettingMessages.h"
#include "ui/common/CurrencyUI.h"
#include "ui/common/NationListUI.h"

SCREEN(ClubNationPopup, Screen,
  WIDGETS(nationList, btn_Select, btn_Pay, price)
  EVENTS(OnClickSelect, OnClickPay))
SCREEN_PATH(ClubNationPopup, "UI/Prefabs/clubsearch/ClubNationPopup")

void ClubNationPopup::SetPop(Action<std::string> _CountrySetting, std::string_view country) {
  countrySetting = _CountrySetting;
  nationList->SetList(country.empty() ? std::string_view(UserData::Instance()->Country) : country);
}

void ClubNationPopup::SetPaidPop(Action<std::string> _CountrySetting, Action<Ref<Zez::ClubInfo>> _resetClub,
                                 std::string_view country) {
  SetPop(std::move(_CountrySetting), country);
  resetClub = _resetClub;
  btn_Select->Hide();
  btn_Pay->Show();
  price->Setting(UserData::Instance()->myClub->CountryChangeCost, Zez::PriceType::Gem);
}

void ClubNationPopup::OnClickSelect() {
  if (const std::string country = nationList->Chosen(); !country.empty()) countrySetting(country);
  object->Destroy();
}

void ClubNationPopup::OnClickPay() {
  if (nationList->Chosen().empty()) return;
  AudioManager::Instance()->PlayUIConfirmClk();
  if (!Common::CheckPrice(Zez::PriceType::Gem, UserData::Instance()->myClub->CountryChangeCost)) return;
  const auto message = New<ZezGame::ClubEditCountryReq>();
  message->Country = nationList->Chosen();
  Quintaro2WebClient::Request(message, true, {this, &ClubNationPopup::RcvEditCountry});
}

void ClubNationPopup::RcvEditCountry(Ref<ZezGame::ClubEditCountryRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  user->myClub = answer->ClubInfo->ClubInfoBasic;
  user->money->UpdateMoney(answer->Money);
  countrySetting(nationList->Chosen());
  resetClub(answer->ClubInfo);
  object->Destroy();
}
