/*
 * Draws one stadium from the reward record in srd and handles the claim of its reward. Setting
 * fills everything, with ShowProgress for the games and the prize; HomeBuffSetting stands apart
 * because a change of home refreshes it alone. A claim goes from OnClickReward to RcvReward, which
 * changes the record and runs Setting again. The other methods work on srd, so Setting has to come
 * first.
 */
#include "ui/league/CrestmarkStadiumItemUI.h"

#include "app/common/Emblems.h"
#include "app/common/Items.h"
#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Click.h"
#include "core/ui/Open.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/economy/RewardMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"
#include "ui/common/CommonItemUI.h"
#include "ui/league/StadiumInfoPopupUI.h"
#include "ui/pairing/MatchFacts.h"

SCREEN(CrestmarkStadiumItemUI, Screen,
  WIDGETS(StadiumBG, StadiumLogo, StadiumName, homeBuff, homeBuffPer, Locked, Locked_OpenClass, Locked_OpenTrophy)
  WIDGETS(Gauge, Slider, Gamecount, GaugeMax, itemUI, RewardItemCount, rewardTooltip)
  EVENTS(OnClickStadiumInfo))

void CrestmarkStadiumItemUI::OnCreate() {
  WhileShown(&LobbyController::homeStadiumUpdate, &CrestmarkStadiumItemUI::HomeBuffSetting);
}

// The home may have moved while another page was open.
void CrestmarkStadiumItemUI::OnShow() {
  // The widget can be shown before Setting, when there is no record yet to compare with the home.
  if (srd) HomeBuffSetting();
}

Row<QuintaroTable::StadiumBasic> CrestmarkStadiumItemUI::Stadium() const {
  return Tables().stadiumBasicTable.GetDataFromBasicID(srd->StadiumBasicId);
}

// Reaching the target is enough: 10 of 10 counts, and so does 12 of 10.
bool CrestmarkStadiumItemUI::IsRewardable() const { return srd->CurrentCount >= srd->TargetCount; }

void CrestmarkStadiumItemUI::Setting(Ref<Zez::StadiumReward> reward) {
  // Stored first, since Stadium() and the helpers read srd and not the parameter.
  srd = reward;
  const auto stadium = Stadium();
  StadiumBG->picture = Common::GetStadiumIcon(*stadium);
  StadiumLogo->picture = Common::GetStadiumLogo(*stadium);
  StadiumName->text = TextOf(stadium->StaduimNameId);
  HomeBuffSetting();

  // Goes by the best class, so a stadium once opened stays open when the current class falls. A
  // best class equal to ClassIdStadiumOpen is enough.
  const bool locked = UserData::Instance()->BestClassId < stadium->ClassIdStadiumOpen;
  Locked->SetActive(locked);
  // A locked stadium still shows its gauge when a reward is due, so that the lock does not hide
  // it.
  Gauge->SetActive(!locked || IsRewardable());
  ShowProgress();
  if (!locked) return;
  const auto opening = Tables().classTable.Get(stadium->ClassIdStadiumOpen);
  Locked_OpenClass->picture = Common::GetClassEmblem(*opening);
  Locked_OpenTrophy->text = ToText(opening->ClassOpenTrophy);
}

void CrestmarkStadiumItemUI::ShowProgress() {
  // The cast comes before the division: 3 of 10 gives 0.3, where whole numbers would give 0.
  Slider->SetValue(static_cast<float>(srd->CurrentCount) / srd->TargetCount);
  Gamecount->text = Format("{0}/{1}", srd->CurrentCount, srd->TargetCount);
  GaugeMax->SetActive(IsRewardable());
  itemUI->SetItem(*srd->RewardItem);
  itemUI->SetItemCountEnable(false);
  itemUI->SetBackObj(CommonItemUI::E_BACKTYPE::NONE);
  RewardItemCount->text = Format("x{0}", srd->RewardItem->Count);
  rewardTooltip->SetText(Common::GetItemName(*srd->RewardItem));
  // Attached only if a reward is due at this moment; the tooltip's text is set either way.
  if (IsRewardable()) Common::ClickEvent(rewardTooltip, {this, &CrestmarkStadiumItemUI::OnClickReward});
}

void CrestmarkStadiumItemUI::HomeBuffSetting() {
  homeBuff->SetActive(srd->StadiumBasicId == UserData::Instance()->HomeBasicStadiumID);
  homeBuffPer->text = HomeBonusText(SysMessageType::Crestmak_WinGold);
}

void CrestmarkStadiumItemUI::OnClickStadiumInfo() { Open<StadiumInfoPopupUI>()->Setting(*Stadium()); }

void CrestmarkStadiumItemUI::OnClickReward() {
  const auto message = New<ZezGame::StadiumRewardGetReq>();
  message->StadiumBasicId = srd->StadiumBasicId;
  Quintaro2WebClient::Request(message, true, {this, &CrestmarkStadiumItemUI::RcvReward});
}

void CrestmarkStadiumItemUI::RcvReward(Ref<ZezGame::StadiumRewardGetRes> answer) {
  // Games beyond the target carry over: 12 of 10 leaves 2 and 10 of 10 leaves 0. The max keeps the
  // count from falling below 0.
  srd->CurrentCount = std::max(srd->CurrentCount - srd->TargetCount, 0);
  UserData::Instance()->RewardGet(answer->Reward, true, IsLive() ? rewardTooltip->object : nullptr);
  // The answer may come after the widget is gone. The count and the reward are entered in the
  // account all the same; only the reward window and the redraw are left out.
  if (!IsLive()) return;
  Common::CreateGetMailItemUI(answer->Reward);
  Setting(srd);
}
