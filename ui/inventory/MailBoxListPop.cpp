/*
 * Shows the mailbox as a sorted list and claims mails singly or together. UpdateUI copies the
 * account's mails into sortedMail, orders them and refills the list; it runs on show, on a
 * mailUpdate notice while shown, and after a change of sorting. Both answers end in MailReceive,
 * which books the reward, shows it if there is a lobby, and then has the lobby request the list
 * again. Claimed mails are not taken out here, so their rows stay until mailDatas has changed and
 * the view is refreshed.
 */
#include "ui/inventory/MailBoxListPop.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"
#include "model/progress/UserMailData.h"
#include "model/shop/ShopEx.h"
#include "protocol/economy/MailMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/ConsumableTables.h"
#include "ui/common/CommonGetItemPop.h"
#include "ui/inventory/UnlimitedConsumableApplyPopupUI.h"

using namespace CustomReuseScroll;

namespace {

// It is not kept, but starts to run at once.
bool IsUnlimitedItem(const Ref<Zez::Item>& item) {
  // The type is tested first, so the table is asked only for ids of consumables.
  return item->Type == Zez::ItemType::Consumable &&
         Tables().consumableItemBasicTable.Get(item->BasicId)->ConsumableType == ConsumableType::Unlimited;
}

// Books the reward on the account without opening a window, so it does not depend on the lobby.
void TakeMailReward(const Ref<Zez::RewardData>& reward) {
  const Ref<UserData> user = UserData::Instance();
  user->RewardGet(reward, true);
  // RewardGet has received the whole reward, unlimited items included; this loop additionally adds
  // the running time of those, with the item's count.
  for (const auto& item : ShopEx::GetRewardItems(*reward).FindAll(IsUnlimitedItem)) {
    user->consumableData->AddUnlimitedTime(*Tables().consumableItemBasicTable.Get(item->BasicId), item->Count);
  }
}

// Splits the reward for display: ordinary items and money share one window, while unlimited items
// get a popup each. Two ordinary items and one unlimited item thus give a window with two items
// and one further popup.
void ShowMailReward(const Zez::RewardData& reward) {
  const List<Ref<Zez::Item>> items = ShopEx::GetRewardItems(reward);
  const auto shown =
      Common::CreateGetItemUI({.items = items.FindAll(std::not_fn(IsUnlimitedItem)), .money = reward.Money});
  // The window may be of another kind; the cast then gives null and the notice is left out.
  if (const auto popup = shown.As<CommonGetItemPop>()) popup->SetActiveNotice(true);
  for (const auto& item : items.FindAll(IsUnlimitedItem)) Open<UnlimitedConsumableApplyPopupUI>()->Setting(*item);
}

bool HoldsTickets(const Ref<MailData>& mail) {
  return mail->MailBox->Item && mail->MailBox->Item->Type == Zez::ItemType::QuickDeliveryTicket;
}

// The reward is absent if all mails have expired meanwhile, or there is no room for the tickets that they hold.
void MailReceive(const Ref<Zez::RewardData>& reward) {
  // Booked before the lobby is tested, so that a reward already granted reaches the account even
  // when no lobby is there to show it.
  if (reward) TakeMailReward(reward);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  if (reward) {
    ShowMailReward(*reward);
  } else if (std::ranges::any_of(UserData::Instance()->userMailData->mailDatas, HoldsTickets)) {
    // An absent reward does not tell its cause, so a ticket mail still in mailDatas is taken as
    // the sign that room was lacking. Without such a mail no alert appears.
    UIManager::Instance()->ShowAlert(TextOf(SysMessageType::Item_QuickDeliveryTicket_Full), 2);
  }
  lobby->inventoryUpdate.Notify();
  // Requested even without a reward, because mails that have expired must leave the list too.
  lobby->RequestMailBoxListGet();
}

}  // namespace

SCREEN(MailBoxListPop, Screen,
  WIDGETS(dayTap, lb_Order, sp_Order, lb_Count, reuseView, maxUIObj, noMailObj, btn_All)
  SETTINGS(firstRow, rowStep)
  EVENTS(OrderTapClk, MaillReceiveAll))
SCREEN_PATH(MailBoxListPop, "UI/Prefabs/inventory/MailBoxPopupUI")

void MailBoxListPop::OnCreate() {
  WhileShown(&LobbyController::mailUpdate, &MailBoxListPop::UpdateUI);
  dayTap->Init({this, &MailBoxListPop::TapSort});
  dayTap->SetTap(int(sortType), false);
  // Rows know only their index, so the view has to be initialized again whenever sortedMail
  // changes its order or size.
  auto mailAt = [this](int index) { return sortedMail.at(index); };
  const Action<int> claim{this, &MailBoxListPop::MailReceiveClk};
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<Ref<MailData>>>(mailAt, claim));
}

void MailBoxListPop::UpdateUI() {
  SetSortedData();
  const bool descending = orderType == E_ORDER::DESC;
  lb_Order->text = TextOf(descending ? SysMessageType::Management_Own_Sort_6 : SysMessageType::Management_Own_Sort_5);
  sp_Order->flipY = descending;
  lb_Count->text = ToText(sortedMail.size());
  noMailObj->SetActive(sortedMail.empty());
  maxUIObj->SetActive(UserData::Instance()->userMailData->mailIsFull);
  btn_All->interactable = !sortedMail.empty();
  reuseView->Initialize(ReuseDataGropVertical(firstRow, rowStep, 1, std::ssize(sortedMail)).GetReuseDataList());
}

void MailBoxListPop::SetSortedData() {
  // Mails received at the same time are ordered by time left, then by Seq. Seq settles the
  // remaining ties, which matters because the plain sort below is not stable.
  auto byArrival = [](const auto& mail) {
    return std::tuple(mail->MailBox->ReceivedTime, mail->RemainTime->Time(), mail->MailBox->Seq);
  };
  auto timeLeft = [](const auto& mail) { return mail->RemainTime->Time(); };

  sortedMail = UserData::Instance()->userMailData->mailDatas;
  std::ranges::sort(sortedMail, {}, byArrival);
  // Stable, so mails with equal time left keep their order of arrival. If mails 1, 2 and 3 have 5,
  // 2 and 5 hours left, the result is 2, 1, 3.
  if (sortType == E_SORT::REMAIN) std::ranges::stable_sort(sortedMail, {}, timeLeft);
  // Reversing turns ties around as well: 2, 1, 3 becomes 3, 1, 2.
  if (orderType == E_ORDER::DESC) std::ranges::reverse(sortedMail);
}

void MailBoxListPop::TapSort(int tab) {
  sortType = E_SORT(tab);
  UpdateUI();
}

void MailBoxListPop::OrderTapClk() {
  AudioManager::Instance()->PlayUINormalClk();
  orderType = orderType == E_ORDER::ASC ? E_ORDER::DESC : E_ORDER::ASC;
  UpdateUI();
}

void MailBoxListPop::MailReceiveClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::MailBoxReceiveReq>();
  // The request names the mail by Seq, since the index holds only for the present sorting.
  message->Seq = sortedMail.at(index)->MailBox->Seq;
  Quintaro2WebClient::Request(message, true, {this, &MailBoxListPop::RcvMailBoxReceive});
}

void MailBoxListPop::MaillReceiveAll() {
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(New<ZezGame::MailBoxReceiveAllReq>(), true,
                              {this, &MailBoxListPop::RcvMailBoxReceiveAll});
}

void MailBoxListPop::RcvMailBoxReceive(Ref<ZezGame::MailBoxReceiveRes> answer) { MailReceive(answer->Reward); }
void MailBoxListPop::RcvMailBoxReceiveAll(Ref<ZezGame::MailBoxReceiveAllRes> answer) { MailReceive(answer->Reward); }
