/*
 * Offers the premium half of the pass. Creation fills the price, logo and benefit rows from the
 * account's pass data, and buying sends a request whose answer changes that same data. The answer
 * handler works out the new wallet itself, marks the premium track active and closes the popup
 * before it notifies the lobby, so listeners such as the pass page redraw from finished data.
 */
#include "ui/pass/SuperPassBuyPopup.h"

#include "app/common/HelpPages.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/UserSuperPassData.h"
#include "services/help/Help.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/SuperPassTables.h"
#include "ui/common/CurrencyUI.h"

SCREEN(SuperPassBuyPopup, Screen,
  WIDGETS(tx_Logo, lb_StampValue, tx_Benefits, lb_Infos, currency)
  EVENTS(OnClickInfo, OnClickBuy))
SCREEN_PATH(SuperPassBuyPopup, "UI/Prefabs/pass/PassPopupUI")

void SuperPassBuyPopup::OnCreate() {
  const UserSuperPassData& pass = *UserData::Instance()->superPassData;
  const Ref<Zez::SuperPassPurchase> offer = pass.GetPurChase();
  currency->Setting(offer->PriceValue, offer->PriceValue, offer->PriceType, true);
  tx_Logo->picture = ResourceManager::LoadResource<Picture>("Texture/Pass/" + pass.basic->SuperPassResource);
  lb_StampValue->text = Format("x{0}", pass.GetSuperPassBenefit(Zez::SuperPassBenefitType::Reward)->TypeValue);
  // Benefit types count from 1 and the widgets from 0, so index 0 shows type 1. lb_Infos shares
  // the index and needs at least as many entries as tx_Benefits.
  for (int i = 0; i < std::ssize(tx_Benefits); ++i) {
    const auto type = Zez::SuperPassBenefitType(i + 1);
    const auto row = Tables().superPassBenefitTable.GetBenefitData(pass.basic->SuperPassBenefitId, type);
    tx_Benefits[i]->picture = ResourceManager::LoadResource<Picture>("Texture/Pass/" + row->SuperPassBenefitResource);
    SysMessageType info{};
    // The enumerator is found by its name, with the type padded to two digits: type 3 gives
    // SuperPass_Bebefit03.
    FromText(Format("SuperPass_Bebefit{0:D2}", +type), info);
    lb_Infos[i]->text = Format(TextOf(info), pass.GetSuperPassBenefit(type)->TypeValue);
  }
}

void SuperPassBuyPopup::OnClickInfo() {
  AudioManager::Instance()->PlayUINormalClk();
  Common::ShowHelp(Vastel::Help::HelpItem::ZendeskAcquirePossibility);
}

void SuperPassBuyPopup::OnClickBuy() {
  const UserSuperPassData& pass = *UserData::Instance()->superPassData;
  const Ref<Zez::SuperPassPurchase> offer = pass.GetPurChase();
  // A pass that has run out or a failed price check ends here, before anything is sent.
  if (pass.remainTime->NoTime() || !Common::CheckPrice(offer->PriceType, offer->PriceValue)) return;
  const auto message = New<ZezGame::ShopSuperPassGoodsBuyReq>();
  message->ProductId = pass.basic->SuperPassBasicId;
  Quintaro2WebClient::Request(message, true, {this, &SuperPassBuyPopup::RcvBuy});
}

// The one purchase whose answer does not bring the wallet.
void SuperPassBuyPopup::RcvBuy(Ref<ZezGame::ShopSuperPassGoodsBuyRes>) {
  UserData& user = *UserData::Instance();
  const Ref<Zez::SuperPassPurchase> offer = user.superPassData->GetPurChase();
  // A copy is charged, so the wallet itself changes only through UpdateMoney.
  const auto rest = New<Zez::Money>(*user.money->currentMoney);
  // The price is rounded to a whole number, halves to the even one: 2.5 takes 2 and 3.5 takes 4.
  rest->UseMoney(offer->PriceType, int32_t(offer->PriceValue.RoundHalfToEven()));
  user.money->UpdateMoney(rest);
  user.superPassData->state->IsSpecialActive = true;
  object->Destroy();
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  lobby->superPassUpdate.Notify();
  lobby->deliveryUpdate.Notify();
}
