/*
 * Shows the player's best streak and the price of a new run, and sells that run. Setting fills the
 * popup, a tap checks the price and sends the request, and the answer updates the shared survival
 * data before the panel is redrawn from it.
 */
#include "ui/survival/SuperSurvivalRetryPopupUI.h"

#include "app/common/Prices.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/SuperSurvivalData.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "ui/common/CurrencyUI.h"
#include "ui/survival/SuperSurvivalUI.h"

namespace {

// Neither the data nor its Info is checked for null, so both must exist before this popup is set.
Zez::SuperSurvivalInfo& TheRun() { return *UserData::Instance()->superSurvivalData->Info; }

// Any type other than Gold is priced as Gem.
Zez::PriceType RetryPriceType() {
  return TheRun().RetryPrice->Type == Zez::ItemType::Gold ? Zez::PriceType::Gold : Zez::PriceType::Gem;
}

}  // namespace

SCREEN(SuperSurvivalRetryPopupUI, Screen, WIDGETS(bestWin, btnRetry) EVENTS(OnClickRetry))
SCREEN_PATH(SuperSurvivalRetryPopupUI, "UI/Prefabs/survival/SuperSurvivalPopUpUI")

void SuperSurvivalRetryPopupUI::Setting(Ref<SuperSurvivalUI> panel) {
  ui = panel;
  bestWin->text = ToText(TheRun().BestContinuousWin);
  const int price = TheRun().RetryPrice->Count;
  btnRetry->Setting(price, price, RetryPriceType());
}

void SuperSurvivalRetryPopupUI::OnClickRetry() {
  AudioManager::Instance()->PlayUINormalClk();
  // A failed price check ends here, so no request goes out.
  if (!Common::CheckPrice(RetryPriceType(), TheRun().RetryPrice->Count)) return;
  Quintaro2WebClient::Request(New<ZezGame::SuperSurvivalRetryReq>(), true,
                              {this, &SuperSurvivalRetryPopupUI::RcvRetry});
}

void SuperSurvivalRetryPopupUI::RcvRetry(Ref<ZezGame::SuperSurvivalRetryRes> answer) {
  UserData::Instance()->money->UpdateMoney(answer->Money);
  // The answer brings the money, while the run is reset here by hand. BestContinuousWin stays as
  // it was.
  TheRun().WinningBreak = false;
  TheRun().CurrentContinuousWin = 0;
  object->Destroy();
  // The panel reads the run again, so this has to follow the reset above.
  if (ui) ui->Setting();
}
