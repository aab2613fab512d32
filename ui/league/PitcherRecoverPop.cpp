#include "ui/league/PitcherRecoverPop.h"

#include "app/common/Prices.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPitcherData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "ui/cards/CardUI.h"

SCREEN(PitcherRecoverPop, Screen,
  WIDGETS(cardUI, lb_Recover, lb_gem, dimObj)
  EVENTS(ChargeBtnClk))
SCREEN_PATH(PitcherRecoverPop, "UI/Prefabs/league/TeamManagePopUpUI")

void PitcherRecoverPop::SetPop(Ref<UserPitcherData> pitcher, Action<Ref<UserPitcherData>> update) {
  pitcherData = pitcher;
  updateCall = std::move(update);
  cardUI->Setting(pitcher);
  const int missing = pitcher->GetBallCountMax() - pitcher->pitchAbleCount;
  gemCount = Tables().pitcherBallRecoverTable.PriceOf(+pitcher->rarity, pitcher->level, missing);
  lb_gem->text = ToText(gemCount);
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
  pitcherData->pitchAbleCount = pitcherData->GetBallCountMax();
  UserData::Instance()->money->UpdateMoney(answer->TotalMoney);
  updateCall(pitcherData);
  NotifyLobby(&LobbyController::playerCardUpdate);
  object->Destroy();
}
