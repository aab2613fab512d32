/*
 * Draws the player's run from the shared survival data and opens the event's two popups. Setting
 * can be called again at any time, as the retry popup does after a purchase. The ranking popup
 * opens only when the server's answer has come, whereas the retry popup opens at once.
 */
#include "ui/survival/SuperSurvivalUI.h"

#include "app/common/Texts.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/progress/SuperSurvivalData.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tables/SysMessageType.h"
#include "ui/survival/SuperSurvivalRankPopupUI.h"
#include "ui/survival/SuperSurvivalRetryPopupUI.h"

SCREEN(SuperSurvivalUI, Screen,
  WIDGETS(childObject, onObject, offObject, LogoOn, LogoOff, btnRetry, EventTime, WinningOn, WinningOff, retryPrice)
  EVENTS(OnClickInfo, OnClickRetry))

void SuperSurvivalUI::Setting() {
  // Stopped before the early return, so no old countdown goes on behind a hidden panel.
  countdown.Stop();
  const Ref<SuperSurvivalData> survival = UserData::Instance()->superSurvivalData;
  const bool runs = survival && survival->IsEvent();
  childObject->SetActive(runs);
  // Past this point the data is present and the event runs, which the lines below rely on.
  if (!runs) return;

  Restart(countdown, Common::Co_RemainTime(EventTime, survival->EndRemainTime, SysMessageType::Common_RemainTime));
  const Zez::SuperSurvivalInfo& info = *survival->Info;
  // With WinningBreak true, onObject and LogoOn go off while offObject, LogoOff and btnRetry come
  // on; with false it is the reverse.
  for (const auto& running : {onObject, LogoOn}) running->SetActive(!info.WinningBreak);
  for (const auto& broken : {offObject, LogoOff, btnRetry}) broken->SetActive(info.WinningBreak);
  if (info.WinningBreak) retryPrice->text = Common::GetNumberFormat(info.RetryPrice->Count);
  WinningOn->text = ToText(info.CurrentContinuousWin);
  WinningOff->text = ToText(info.BestContinuousWin);
}

void SuperSurvivalUI::OnClickInfo() {
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(New<ZezGame::SuperSurvivalRankGetReq>(), true, {this, &SuperSurvivalUI::RcvRankGet});
}

void SuperSurvivalUI::RcvRankGet(Ref<ZezGame::SuperSurvivalRankGetRes> answer) {
  Open<SuperSurvivalRankPopupUI>()->Setting(answer);
}

void SuperSurvivalUI::OnClickRetry() {
  AudioManager::Instance()->PlayUINormalClk();
  // The popup gets this panel so that it can call Setting once the run is reset.
  Open<SuperSurvivalRetryPopupUI>()->Setting(Self(this));
}
