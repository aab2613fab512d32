/*
 * Sells the missing check-ins for gems and takes the server's answer into the account. The price
 * is worked out afresh from the shared delivery records wherever it is needed, and nothing here
 * stores it. While the popup is shown, a deliveryUpdate runs ShowPrice again, which closes the
 * popup once the lock is gone.
 */
#include "ui/boxes/AttendanceCoreBuyPopupUI.h"

#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/Open.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "ui/boxes/Deliveries.h"
#include "ui/common/CurrencyUI.h"

namespace {

int PriceOfSecondTruck() {
  const Zez::RewardBoxesInfo& info = *Deliveries::Boxes().info;
  // With a target of 7 and 4 check-ins done, the price is asked for the 3 that are missing.
  return RewardBoxEx::GemsForSecondRow(info.TargetAttendance - info.CurrentAttendance);
}

}  // namespace

SCREEN(AttendanceCoreBuyPopupUI, Screen, WIDGETS(btnBuy, truck, slot) EVENTS(OnClickBuy))
SCREEN_PATH(AttendanceCoreBuyPopupUI, "UI/Prefabs/boxes/DeliverJumpingPopUpUI")

void AttendanceCoreBuyPopupUI::OnCreate() {
  WhileShown(&LobbyController::deliveryUpdate, &AttendanceCoreBuyPopupUI::ShowPrice);
}

void AttendanceCoreBuyPopupUI::Setting(bool rewardExist) {
  truck->SetActive(!rewardExist);
  slot->SetActive(rewardExist);
  ShowPrice();
}

// A new day's check-in lowers it, and may leave nothing to buy.
void AttendanceCoreBuyPopupUI::ShowPrice() {
  if (!Deliveries::Boxes().AttendanceLock()) return object->Destroy();
  btnBuy->Setting(PriceOfSecondTruck(), PriceOfSecondTruck(), Zez::PriceType::Gem);
}

void AttendanceCoreBuyPopupUI::OnClickBuy() {
  if (!Common::CheckPrice(Zez::PriceType::Gem, PriceOfSecondTruck())) return;
  Quintaro2WebClient::Request(New<ZezGame::AttendanceBoxesSlotOpenReq>(), true,
                              {this, &AttendanceCoreBuyPopupUI::RcvBuy});
}

void AttendanceCoreBuyPopupUI::RcvBuy(Ref<ZezGame::AttendanceBoxesSlotOpenRes> answer) {
  // The records must hold the new count before TellScreens, because the screens it notifies read
  // the lock and the price from them.
  Deliveries::Boxes().info->CurrentAttendance = answer->CurrentAttendance;
  UserData::Instance()->money->UpdateMoney(answer->Money);
  object->Destroy();
  Deliveries::TellScreens();
}
