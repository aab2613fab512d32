#include "ui/profile/UserNationPop.h"

#include "app/common/Flags.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/CountriesFlags.h"
#include "core/ui/Open.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/StatusTables.h"
#include "ui/common/CurrencyUI.h"

using namespace CustomReuseScroll;

namespace {

constexpr int CountryResetType = 2;

}  // namespace

SCREEN(UserNationItem, ReuseScrollItem, WIDGETS(tx_Icon, lb_Name, sp_Frame))
SCREEN(UserNationPop, Screen,
  WIDGETS(reuseView, btn_OK, btn_Dia, price, lb_Ok)
  SETTINGS(firstRow, rowStep)
  EVENTS(OnClickOK))
SCREEN_PATH(UserNationPop, "UI/Prefabs/profile/ChangeNationPopUpUI")

void UserNationItem::UpdateItem(int idx, const Ref<ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto nation = Data<NationData>();
  tx_Icon->picture = CountriesFlags::LoadFlagTexture(nation.key);
  lb_Name->text = nation.name;
  sp_Frame->SetActive(nation.check);
}

Ref<UserNationPop> UserNationPop::CreateNationChangePop() {
  const auto popup = Open<UserNationPop>();
  popup->SetPop();
  return popup;
}

void UserNationPop::SetPop() {
  const UserData& user = *UserData::Instance();
  resetTable = Tables().resetCostTable.GetResetData(CountryResetType, user.CountryChangeCount + 1);
  for (const auto& [code, name] : CountriesFlags::countryCodes_NamesMapping()) {
    if (code == user.Country) selectedIdx = std::ssize(nationDatas);
    nationDatas.push_back({code, Trim(name)});
  }

  auto nationAt = [this](int index) { return GetScrollPictureData(index); };
  const Action<int> tapped{this, &UserNationPop::NationClk};
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<NationData>>(nationAt, tapped));
  reuseView->Initialize(ReuseDataGropVertical(firstRow, rowStep, 1, std::ssize(nationDatas)).GetReuseDataList());
  reuseView->MoveScrollFromIdx(selectedIdx, false);
  ButtonStateSet();
}

NationData UserNationPop::GetScrollPictureData(int idx) const {
  NationData nation = nationDatas.at(idx);
  nation.check = idx == selectedIdx;
  return nation;
}

void UserNationPop::NationClk(int idx) {
  AudioManager::Instance()->PlayUINormalClk();
  if (idx == selectedIdx) return;
  selectedIdx = idx;
  reuseView->UpdateList(false);
  ButtonStateSet();
}

// An account may have no country of the list.
bool UserNationPop::IsCurrentChosen() const {
  return selectedIdx < 0 || nationDatas[selectedIdx].key == UserData::Instance()->Country;
}

void UserNationPop::ButtonStateSet() {
  const bool costs = !IsCurrentChosen() && resetTable->PriceValue.Truncate() > 0;
  btn_OK->SetActive(!costs);
  btn_Dia->SetActive(costs);
  price->Setting(resetTable->PriceValue, Zez::PriceType(resetTable->PriceType));
  lb_Ok->text = TextOf(IsCurrentChosen() ? SysMessageType::Common_Confirm : SysMessageType::Userprofile_1timeFree);
}

void UserNationPop::OnClickOK() {
  AudioManager::Instance()->PlayUIConfirmClk();
  if (IsCurrentChosen()) return object->Destroy();
  if (!Common::CheckPrice(Zez::PriceType(resetTable->PriceType), resetTable->PriceValue)) return;
  const auto message = New<ZezGame::CountryChangeReq>();
  message->CountryCode = nationDatas[selectedIdx].key;
  Quintaro2WebClient::Request(message, true, {this, &UserNationPop::RcvCountryChange});
}

void UserNationPop::RcvCountryChange(Ref<ZezGame::CountryChangeReq> request, Ref<ZezGame::CountryChangeRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  user->CountryChangeCount = answer->ChangeCount;
  user->Country = request->CountryCode;
  user->money->UpdateMoney(answer->Money);
  user->rankingInfo->NationRankData = {};  // The new country has a rank of its own.
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->profileUpdate.Notify();
  object->Destroy();
}
