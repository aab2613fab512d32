/*
 * Sets the club's present limits beside those of its next size and sells the step for gems.
 * Setting looks the next size up by grade and present member limit and keeps the row in data, from
 * which OnClickBuy takes the price. The answer updates the money, hands the changed club to
 * resetClub and closes the popup.
 */
#include "ui/club/ClubExpansionPopupUI.h"

#include "app/common/Prices.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubSettingMessages.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"
#include "ui/common/CurrencyUI.h"

SCREEN(ClubExpansionPopupUI, Screen,
  WIDGETS(beforeMemberLabel, afterMemberLabel, beforeMasterLabel, afterMasterLabel)
  WIDGETS(beforeManagerLabel, afterManagerLabel, btnBuy)
  EVENTS(OnClickBuy))
SCREEN_PATH(ClubExpansionPopupUI, "UI/Prefabs/club/ClubExpansionPopupUI")

void ClubExpansionPopupUI::Setting(const Ref<Zez::ClubInfo>& info, Action<Ref<Zez::ClubInfo>> _resetClub) {
  resetClub = _resetClub;
  const Zez::ClubInfoBasic& basic = *info->ClubInfoBasic;
  beforeMemberLabel->text = ToText(basic.MemberMaxCount);
  // The names are a rank off: the Master labels show the managers, and the Manager labels the
  // aces.
  beforeMasterLabel->text = ToText(info->MaxManagerCount);
  beforeManagerLabel->text = ToText(info->MaxAceCount);

  data = Tables().clubExtendTable.GetNextExpand(basic.ClubGrade->GradeId, basic.MemberMaxCount);
  // With no next size the button is hidden, which OnClickBuy relies on, as it reads data without a
  // test. The labels for afterwards are then not written.
  btnBuy->object->SetActive(bool(data));
  if (!data) return;
  btnBuy->Setting(data->PriceValueMaxCountUp, data->PriceValueMaxCountUp, Zez::PriceType::Gem);
  afterMemberLabel->text = ToText(+data->ClubMemberMaxCount);
  afterMasterLabel->text = ToText(+data->PositionManagerCount);
  afterManagerLabel->text = ToText(+data->PositionAceCount);
}

void ClubExpansionPopupUI::OnClickBuy() {
  if (!Common::CheckPrice(Zez::PriceType::Gem, data->PriceValueMaxCountUp)) return;
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(New<ZezGame::ClubUpgradeMemberReq>(), true,
                              {this, &ClubExpansionPopupUI::RcvUpgradeMember});
}

void ClubExpansionPopupUI::RcvUpgradeMember(Ref<ZezGame::ClubUpgradeMemberRes> answer) {
  UserData::Instance()->money->UpdateMoney(answer->Money);
  resetClub(answer->Info);
  object->Destroy();
}
