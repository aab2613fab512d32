/*
 * Shows a stop's offer and carries out its purchase. Setting picks the look from the shared stop
 * record; a click passes the checks, then a confirming popup, then the server request. The answer
 * marks the record as bought, and RoadStop books and shows the goods before the check animation
 * plays.
 */
#include "ui/road/TrophyPayItemUI.h"

#include "app/common/Items.h"
#include "app/common/Prices.h"
#include "app/common/Texts.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/common/ChargePopup.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/road/RoadStop.h"

SCREEN(TrophyPayItemUI, Screen, WIDGETS(itemUI, itemCount, price, tooltip, anim) EVENTS(OnClickBuy))

void TrophyPayItemUI::Setting(const Ref<ZezGame::TrophyRewardInfo>& stop) {
  info = stop;
  if (!info->SalesItem || info->SalesItem->Type == Zez::ItemType::None) return object->Hide();
  itemUI->SetItem(*info->SalesItem);
  itemUI->SetItemCountEnable(false);
  itemCount->text = "X" + Common::GetNumberFormat(info->SalesItem->Count);
  price->Setting(info->PriceValue, info->PriceType, true);
  tooltip->SetText(Common::GetItemName(*info->SalesItem));
  // Purchased is asked first, because a bought offer also counts as reached and would otherwise
  // play the default look.
  if (info->Purchased) return anim->Play("TrophyPayItemRewarded");
  anim->Play(RoadStop::IsReached(*info) ? "TrophyPayItemDefault" : "TrophyPayItemLock");
}

void TrophyPayItemUI::OnClickBuy() {
  // The same two states as in Setting, so a locked or bought offer sends nothing however it is
  // drawn.
  if (info->Purchased || !RoadStop::IsReached(*info)) return;
  if (!Common::CheckPrice(info->PriceType, info->PriceValue)) return;
  CreateChargePopup({.text = TextOf(SysMessageType::Shop_Purchase),
                     .price = info->PriceValue,
                     .priceType = info->PriceType,
                     .buy = {this, &TrophyPayItemUI::ItemBuy}});
}

void TrophyPayItemUI::ItemBuy() {
  const auto message = New<ZezGame::TrophyRewardBuyReq>();
  message->TrophyCount = info->TrophyCount;
  Quintaro2WebClient::Request(message, true, {this, &TrophyPayItemUI::RcvBuy});
  Quintaro2WebClient::StayDark();
}

void TrophyPayItemUI::RcvBuy(Ref<ZezGame::TrophyRewardBuyRes> answer) {
  // Set on the record that the road's list holds too, so the next Setting shows the offer as
  // bought.
  info->Purchased = true;
  RoadStop::Receive(info->SalesItem, answer->Reward, {this, &TrophyPayItemUI::RewardAni});
}

void TrophyPayItemUI::RewardAni() { anim->Play("DefaultCheckAni"); }
