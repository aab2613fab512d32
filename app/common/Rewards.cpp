/*
 * Opens the screen that fits what was received and brings the displayed wallet up to date with it.
 * TakeReward books a reward and passes it to ShowReward, which fills in items and money for
 * CreateGetItemUI. There the root item decides between an opening screen and the plain popup. Mail
 * items have a popup of their own, which leaves the wallet alone.
 */
#include "app/common/Rewards.h"

#include "app/lobby/LobbyController.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/shop/ShopEx.h"
#include "tables/SysMessageTable.h"
#include "ui/boxes/CardPackOpenUI.h"
#include "ui/boxes/UnBoxingUI.h"
#include "ui/common/CommonGetItemPop.h"
#include "ui/common/CommonItemUI.h"

namespace {

// Absent for what is no box and no pack.
Ref<Screen> ShowOpening(const ReceivedItems& received) {
  using enum Zez::ItemType;
  // A missing root counts as None, which matches no case below, so the plain popup is used.
  const Zez::ItemType root = received.rootItem ? received.rootItem->Type : None;
  if (root == RewardBox || root == ShopBox || root == RewardBoxStarPiece) {
    const auto opening = Open<UnBoxingUI>();
    opening->StartBoxOpen(received);
    return opening;
  }
  if (root != RewardCard) return {};
  const auto opening = Open<CardPackOpenUI>();
  opening->SetUI(received);
  return opening;
}

}  // namespace

Ref<BoxBonusData> BoxBonusData::Of(int gold, int card) {
  return gold == 0 && card == 0 ? nullptr : New<BoxBonusData>(BoxBonusData{gold, card});
}

Ref<Screen> Common::CreateGetItemUI(const ReceivedItems& received) {
  // Returns before the wallet is touched, so the money in such a call is not applied here.
  if (received.items.empty()) return {};
  const auto wallet = UserData::Instance()->money;
  if (const Ref<Screen> opening = ShowOpening(received)) {
    wallet->UpdateMoney(received.money);
    return opening;
  }
  const auto popup = CommonGetItemPop::CreatePop(false, received.items, received.closed);
  const bool isCard = received.rootItem && CommonItemUI::IsCardType(received.rootItem->Type);
  // The popup has to exist by now, because its object is the origin passed to the wallet. A card
  // as the root passes none.
  wallet->UpdateMoney(received.money, isCard ? nullptr : popup->object);
  return popup;
}

// Takes its own copy of `received` to fill in. Items that the caller names are kept, but the money
// is always replaced by the reward's.
Ref<Screen> Common::ShowReward(const Ref<Zez::RewardData>& reward, ReceivedItems received) {
  if (!reward) return {};
  if (received.items.empty()) received.items = ShopEx::GetRewardItems(*reward);
  received.money = reward->Money;
  return CreateGetItemUI(received);
}

Ref<Screen> Common::CreateGetMailItemUI(const Ref<Zez::RewardData>& reward, Action<> closed) {
  if (!reward || reward->MailItems.empty()) return {};
  const auto popup = CommonGetItemPop::CreatePop(true, ChangeDataListMailToItem(reward->MailItems), std::move(closed));
  popup->SetMailGetNotice(true);
  return popup;
}

void Common::TakeReward(const Ref<Zez::RewardData>& reward, const Ref<Zez::Item>& rootItem,
                        const Ref<SceneObject>& origin) {
  if (!reward) return;
  // Booking comes first and happens in any scene. Without a lobby the method ends after it, and
  // nothing is shown.
  UserData::Instance()->RewardGet(reward, true, origin);
  if (!LobbyController::Instance()) return;
  ShowReward(reward, {.rootItem = rootItem});
  // Independent of the screen above: a reward with nothing but mail opens no item screen, yet
  // still brings this note.
  if (!reward->MailItems.empty()) CreateDefaultPopup({.text = TextOf(SysMessageType::Common_inputMailbox)});
}
