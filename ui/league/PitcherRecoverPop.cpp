/*
 * Offers to refill a pitcher's ball count for gems. SetPop must come first: it keeps the pitcher,
 * the callback and the price that ChargeBtnClk later uses. The click checks the price and sends
 * the request, and nothing changes locally until the answer arrives. RcvRecoverBallCount then
 * updates the pitcher and the money, tells the caller and the lobby, and closes the popup.
 */
#include "ui/league/PitcherRecoverPop.h"

#include "app/common/Items.h"
#include "app/common/Prices.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPitcherData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "ui/cards/CardUI.h"

SCREEN(PitcherRecoverPop, Screen,
  WIDGETS(cardUI, lb_Name, lb_Stamina, staminaBar, lb_Recover, lb_gem, dimObj)
  EVENTS(ChargeBtnClk))
SCREEN_PATH(PitcherRecoverPop, "UI/Prefabs/league/TeamManagePopUpUI")

void PitcherRecoverPop::SetPop(Ref<UserPitcherData> pitcher, Action<Ref<UserPitcherData>> update) {
  pitcherData = pitcher;
  updateCall = std::move(update);
  cardUI->Setting(pitcher);
  cardUI->CardGaugeEnable(false);
  lb_Name->text = Common::GetItemName(Zez::ItemType::Pitcher, pitcher->basicId);

  // With 30 of 100 balls left, the bar stands at 0.3 and the price is looked up for the missing
  // 70, by rarity and level.
  const int left = pitcher->pitchAbleCount, most = pitcher->GetBallCountMax();
  lb_Stamina->text = Format("{0}/{1}", left, most);
  staminaBar->SetValue(static_cast<float>(left) / most);
  gemCount = Tables().pitcherBallRecoverTable.PriceOf(+pitcher->rarity, pitcher->level, most - left);
  lb_gem->text = Format("{0}", gemCount);
  dimObj->SetActive(!UserData::Instance()->PriceValueCheck(Zez::PriceType::Gem, gemCount));
}

void PitcherRecoverPop::SetPlayerRecoverText() {
  lb_Recover->text = TextOf(SysMessageType::Management_Pitcher_LimitedPopInfo1);
}

void PitcherRecoverPop::ChargeBtnClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (!Common::CheckPrice(Zez::PriceType::Gem, gemCount)) return;
  const auto message = New<ZezGame::PitcherBallRecoverReq>();
  message->PlayerBasicId = pitcherData->basicId;
  Quintaro2WebClient::Request(message, true, {this, &PitcherRecoverPop::RcvRecoverBallCount});
}

void PitcherRecoverPop::RcvRecoverBallCount(Ref<ZezGame::PitcherBallRecoverRes> answer) {
  // The full count is set from the pitcher's own maximum, while the money is taken from the answer
  // as a new total. Both are stored before the callback and the lobby hear of it, so that
  // listeners read the new state.
  pitcherData->pitchAbleCount = pitcherData->GetBallCountMax();
  UserData::Instance()->money->UpdateMoney(answer->TotalMoney);
  updateCall(pitcherData);
  NotifyLobby(&LobbyController::playerCardUpdate);
  object->Destroy();
}
