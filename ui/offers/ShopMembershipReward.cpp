#include "ui/offers/ShopMembershipReward.h"

#include "app/common/Items.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/settings/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CommonItemUI.h"
#include "ui/offers/OfferReward.h"

using Zez::MembershipState;

SCREEN(ShopMembershipReward, Screen,
  WIDGETS(lb_Day, tx_Icon, lb_ItemName, lb_ItemNum, effObj, getObj, rewardedObj, passedObj, lb_Price)
  EVENTS(ItemClk, BuyClk))
SCREEN(ShopMembershipTotalItem, Screen, WIDGETS(itemUI, lb_Name, lb_Count))

Ref<Picture> ShopMembershipReward::PictureOf(const Zez::MembershipItem& item) {
  if (item.Resource.empty() || item.Resource == "0") return Common::GetItemTexture(item.ItemType, item.BasicId);
  return ResourceManager::LoadResource<Picture>("Texture/Shop/" + item.Resource);
}

void ShopMembershipReward::SetItem(const Ref<MembershipGoodsData>& goods, const Ref<Zez::MembershipItem>& item) {
  membershipGoods = goods;
  membershipItem = item;
  lb_Day->text = Format(TextOf(SysMessageType::Shop_Membership_Day), item->Days);
  tx_Icon->picture = PictureOf(*item);
  effObj->SetActive(item->GraphicEffect);
  lb_ItemName->text = Common::GetItemName(item->ItemType, item->BasicId);
  lb_ItemNum->text = Format("x{0}", item->Count);
  lb_Price->text = ToText(goods->basic->AttendanceCheckPrice);

  const MembershipState state = goods->GetMemberShipDayState(item->Days);
  getObj->SetActive(state == MembershipState::Attendance);
  rewardedObj->SetActive(state == MembershipState::Rewarded);
  passedObj->SetActive(state == MembershipState::Absent);
}

void ShopMembershipReward::ItemClk() {
  if (membershipGoods->GetMemberShipDayState(membershipItem->Days) != MembershipState::Attendance) return;
  RequestShopMembershipRewardGet(false);
}

void ShopMembershipReward::BuyClk() {
  if (membershipGoods->GetMemberShipDayState(membershipItem->Days) != MembershipState::Absent) return;
  if (UserData::Instance()->shopData->MembershipRemainTime->NoTime()) return;
  if (!Common::CheckPrice(Zez::PriceType::Gem, membershipGoods->basic->AttendanceCheckPrice)) return;
  RequestShopMembershipRewardGet(true);
}

void ShopMembershipReward::RequestShopMembershipRewardGet(bool isBuyOpen) {
  if (UserData::Instance()->shopData->MembershipRemainTime->NoTime()) return;
  const auto message = New<ZezGame::ShopMembershipRewardGetReq>();
  message->MembershipBasicId = membershipGoods->basic->MembershipBasicId;
  message->Day = membershipItem->Days;
  message->IsBuyOpen = isBuyOpen;
  Quintaro2WebClient::Request(message, true, {this, &ShopMembershipReward::RcvShopMembershipRewardGet});
}

void ShopMembershipReward::RcvShopMembershipRewardGet(Ref<ZezGame::ShopMembershipRewardGetRes> answer) {
  TakeOfferReward(answer->RewardData);
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->UpdateShopData();
}

void ShopMembershipTotalItem::SetItem(const Zez::Item& item) {
  itemUI->SetItem(item);
  itemUI->SetItemCountEnable(false);
  lb_Name->text = Common::GetItemName(item);
  lb_Count->text = Format("x{0}", item.Count);
}
