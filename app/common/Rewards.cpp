#include "app/common/Rewards.h"

#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/shop/ShopEx.h"
#include "ui/common/CommonGetItemPop.h"

namespace {

// These are an event of their own, which no coins fly through.
bool IsCardBoxOrPack(const Ref<Zez::Item>& item) {
  using enum Zez::ItemType;
  constexpr Zez::ItemType Kinds[] = {Batter, Pitcher, RewardBox, ShopBox, RewardBoxStarPiece, RewardCard};
  return item && std::ranges::count(Kinds, item->Type) > 0;
}

}  // namespace

Ref<BoxBonusData> BoxBonusData::Of(int gold, int card) {
  return gold == 0 && card == 0 ? nullptr : New<BoxBonusData>(BoxBonusData{gold, card});
}

Ref<Screen> Common::CreateGetItemUI(const ReceivedItems& received) {
  if (received.items.empty()) return {};
  const auto popup = CommonGetItemPop::CreatePop(false, received.items, received.closed);
  UserData::Instance()->money->UpdateMoney(received.money,
                                           IsCardBoxOrPack(received.rootItem) ? nullptr : popup->object);
  return popup;
}

Ref<Screen> Common::CreateGetMailItemUI(const List<Ref<Zez::MailItem>>& mails, Action<> closed) {
  if (mails.empty()) return {};
  const auto popup = CommonGetItemPop::CreatePop(true, ChangeDataListMailToItem(mails), std::move(closed));
  popup->SetMailGetNotice(true);
  return popup;
}
