#include "ui/offers/ShopStepBuyPopupUI.h"

#include "app/common/Prices.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/NewRequest.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/offers/OfferReward.h"
#include "ui/offers/PackageContentsUI.h"
#include "ui/offers/ShopStepPopupUI.h"

SCREEN(ShopStepBuyPopupUI, Screen,
  WIDGETS(lb_Name, tx_ItemIcon, sp_Back, contents, price, Lock, LockLabel)
  EVENTS(OnClickBuy))
SCREEN_PATH(ShopStepBuyPopupUI, "UI/Prefabs/offers/StepPackageInfoPopUpUI")

void ShopStepBuyPopupUI::Setting(const Ref<Zez::StepPackageGoods>& shown) {
  goods = shown;
  lb_Name->text = goods->ProductName;
  tx_ItemIcon->Load("Texture/Shop/" + goods->PackageResource);
  sp_Back->image = Format("BackShop{0}", goods->Bg);
  locked = !UserData::Instance()->shopData->IsStepOpen(*goods);
  if (locked) {
    price.Hide();
  } else {
    price.Show(*goods);
  }
  Lock->SetActive(locked);
  LockLabel->text = TextOf(goods->BonusStep != 0 ? SysMessageType::Shop_Step_GetType_Bonus_NotStep
                                                 : SysMessageType::Shop_Step_GetType_NotStep);
  contents->Setting(goods->StepPackageItems, {this, &ShopStepBuyPopupUI::OnClickItemIcon});
}

void ShopStepBuyPopupUI::OnClickItemIcon(int index) {
  const auto row = PackageContentsUI::BoxOf(*goods->StepPackageItems[index]);
  if (!row) return;
  const auto box = UserData::Instance()->shopData->ShopInfoData->ShopBoxList.Find(
      [&](const auto& one) { return one->ShopBoxId == row->ShopBoxId; });
  PackageContentsUI::ShowBox(
      row, box->PerProbabilityMajor <= 0 && box->PerProbabilityAllStar <= 0 && box->PerProbabilityLegend <= 0);
}

void ShopStepBuyPopupUI::OnClickBuy() {
  if (locked) return;
  if (goods->PriceType == Zez::PriceType::AD) {
    Common::ShowAd(AdMediationClient::AdType::steppackage, {this, &ShopStepBuyPopupUI::RequestStepPackageBuy});
  } else if (goods->PriceType != Zez::PriceType::Cash && Common::CheckPrice(goods->PriceType, goods->PriceValue)) {
    RequestStepPackageBuy();
  }
  AudioManager::Instance()->PlayUINormalClk();
}

void ShopStepBuyPopupUI::RequestStepPackageBuy() {
  const auto message = NewRequest<ZezGame::ShopStepPackageBuyReq>();
  message->ProductId = goods->StepPackageId;
  Quintaro2WebClient::Request(message, true, {this, &ShopStepBuyPopupUI::RcvStepPackageBuy});
}

// A new list may have come since this opened, with its own record of the step.
void ShopStepBuyPopupUI::RcvStepPackageBuy(Ref<ZezGame::ShopStepPackageBuyRes> answer) {
  goods->Purchased = true;
  for (const auto& listed : UserData::Instance()->shopData->StepPackageInfo->Goods) {
    listed->Purchased |= listed->StepPackageId == goods->StepPackageId;
  }
  TakeOfferReward(answer->RewardData);
  object->Destroy();
  if (const auto ladder = UIManager::Instance()->GetPopupComponent<ShopStepPopupUI>()) ladder->Setting();
  NotifyLobby(&LobbyController::shopUpdate);
}
