/*
 * Writes the charged and free amounts of gems and gold into their labels.
 */
#include "ui/options/CurrencyPopup.h"

#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"

SCREEN(CurrencyPopup, Screen, WIDGETS(lb_ChargeGem, lb_FreeGem, lb_ChargeGold, lb_FreeGold))
SCREEN_PATH(CurrencyPopup, "UI/Prefabs/options/PurchaseInfoPopupUI")

void CurrencyPopup::OnCreate() {
  // Read once, on creation: a balance that changes while the popup is open is not redrawn.
  const Zez::Money& wallet = *UserData::Instance()->money->currentMoney;
  lb_ChargeGem->text = ToText(wallet.ChargeGem);
  lb_FreeGem->text = ToText(wallet.FreeGem);
  lb_ChargeGold->text = ToText(wallet.ChargeGold);
  lb_FreeGold->text = ToText(wallet.FreeGold);
}
