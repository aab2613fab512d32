/*
 * Shows one entry of a sale and buys it on a further tap. Setting keeps the entry, OnClickBuy
 * checks the price and sends the GoodsId, and RcvBuy writes the answer into the account, closes
 * the window and tells the lobby. Setting has to come before any tap, since the later steps read
 * goods.
 */
#include "ui/league/ConsumableItemBuyConfirmUI.h"

#include "app/common/Prices.h"
#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "ui/league/ConsumableItemGoodsUI.h"

SCREEN(ConsumableItemBuyConfirmUI, Screen, WIDGETS(Title, goodsUI, EventBadge) EVENTS(OnClickBuy))
SCREEN_PATH(ConsumableItemBuyConfirmUI, "UI/Prefabs/league/ConsumableItemBuyConfirmUI")

void ConsumableItemBuyConfirmUI::Setting(Ref<Zez::ConsumableItemSaleInfo> sale, int place) {
  // Raised with each filling, so that a tap meant for the offer below does not count as the
  // purchase.
  buyGuard.Raise();
  goods = sale->GoodsInfos[place];
  Title->text = TextOf(Tables().consumableItemBasicTable.Get(goods->BasicId)->NameId);
  goodsUI->Setting(sale, place);
  EventBadge->SetActive(sale->EventBadge);
  if (const Ref<RemainTime> left = UserData::Instance()->consumableData->UntilChange()) Start(Co_CloseAfter(left));
}

// Takes left by value, and the lambda copies it too, because the coroutine outlives the call in
// Setting.
Sequence ConsumableItemBuyConfirmUI::Co_CloseAfter(Ref<RemainTime> left) {
  co_await While([left] { return !left->NoTime(); });
  object->Destroy();
}

void ConsumableItemBuyConfirmUI::OnClickBuy() {
  if (buyGuard.IsUp()) return;
  AudioManager::Instance()->PlayUINormalClk();
  // CheckPrice stands first, so it runs for Cash goods too, but those never lead to a request
  // here.
  if (!Common::CheckPrice(goods->PriceType, goods->PriceValue) || goods->PriceType == Zez::PriceType::Cash) return;
  const auto message = New<ZezGame::ConsumableItemBuyReq>();
  message->GoodsId = goods->GoodsId;
  Quintaro2WebClient::Request(message, true, {this, &ConsumableItemBuyConfirmUI::RcvBuy});
}

void ConsumableItemBuyConfirmUI::RcvBuy(Ref<ZezGame::ConsumableItemBuyRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  const auto row = Tables().consumableItemBasicTable.Get(goods->BasicId);
  const bool unlimited = row->ConsumableType == ConsumableType::Unlimited;
  user->SetItemCount(answer->Item);
  user->money->UpdateMoney(answer->Money);
  // Count and money are taken over from the answer, while unlimited time is added on this side
  // from the table row.
  if (unlimited) user->consumableData->AddUnlimitedTime(*row, 1);
  object->Destroy();

  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  lobby->consumableItemSlotListUpdate.Notify();
  // Only goods that are not unlimited go on to the reward window, with ItemValue as the amount.
  // Without a lobby neither the notice nor the window comes.
  if (unlimited) return;
  const auto bought = New<Zez::Item>(Zez::ItemType::Consumable, goods->BasicId, goods->ItemValue);
  Common::CreateGetItemUI({.rootItem = bought, .items = {bought}});
}
