#include "ui/offers/ShopMembershipPop.h"

#include "app/common/Items.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/WidgetTable.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CurrencyUI.h"
#include "ui/offers/OfferClock.h"
#include "ui/offers/OfferReward.h"
#include "ui/offers/ShopMembershipReward.h"

SCREEN(ShopMembershipPop, Screen,
  WIDGETS(tx_Title, lb_PassName, tx_Back, btn_Currency, PurchaseDesc, timeObj, totalObjRes, totalGrid)
  WIDGETS(day15DirectRewared, day15AdObj, day15OneDay, day15Direct, rewardList)
  EVENTS(OnClickBuy))
SCREEN_PATH(ShopMembershipPop, "UI/Prefabs/offers/MemberShipPurchasePopUpUI")

void ShopMembershipPop::DirectItem::Fill(Layout& layout) { WIDGETS(holder, Item, ItemName, Num) }

void ShopMembershipPop::OnCreate() { WhileShown(&LobbyController::shopUpdate, &ShopMembershipPop::UpdateUI); }

void ShopMembershipPop::UpdateUI() {
  const int shown = membershipGoods->basic->MembershipBasicId;
  const auto goods = UserData::Instance()->shopData->membershipGoods.Find(
      [=](const auto& one) { return one->basic->MembershipBasicId == shown; });
  if (goods) SetPop(goods);
}

void ShopMembershipPop::SetPop(const Ref<MembershipGoodsData>& goods) {
  membershipGoods = goods;
  tx_Title->Load("Texture/Shop/" + goods->basic->Resource + "_Title");
  lb_PassName->text = goods->basic->GetName(LanguageSettings::Current());
  tx_Back->Load("Texture/StadiumImage/" + goods->basic->ResourceBg);
  ShowState();
  if (!totalItemSet) {
    totalItemSet = true;
    TotalItemSet();
  }
  RewardSet();
}

void ShopMembershipPop::ShowState() {
  using enum SysMessageType;
  const Zez::MembershipBasic& row = *membershipGoods->basic;
  const int today = membershipGoods->membership->Day;
  const bool isActive = membershipGoods->IsActive();
  PurchaseDesc->SetActive(!isActive);
  btn_Currency->object->SetActive(!isActive);
  if (!isActive) {
    btn_Currency->Setting(row.PriceValue, row.PriceValue, row.PriceType, true);
    timeObj->Hide();
  } else if (membershipGoods->GetMemberShipDayState(today) == Zez::MembershipState::Attendance) {
    timeObj->Say(TextOf(Shop_Membership_TouchReward));
  } else {
    timeObj->CountDown(UserData::Instance()->shopData->MembershipRemainTime,
                       today == row.TotalDays ? Shop_Membership_EndRemainTime : Shop_Membership_NextRewardTime);
  }
}

void ShopMembershipPop::TotalItemSet() {
  std::vector<Zez::Item> totals;
  for (const auto& gift : UserData::Instance()->shopData->ShopInfoData->MembershipItemList) {
    if (gift->MembershipBasicId != membershipGoods->basic->MembershipBasicId) continue;
    if (gift->ItemType == Zez::ItemType::AdPass) continue;
    const auto same = std::ranges::find_if(
        totals, [&](const Zez::Item& item) { return item.Type == gift->ItemType && item.BasicId == gift->BasicId; });
    if (same != totals.end()) {
      same->Count += gift->Count;
    } else {
      totals.emplace_back(gift->ItemType, gift->BasicId, gift->Count);
    }
  }
  for (const Zez::Item& item : totals) Make<ShopMembershipTotalItem>(totalObjRes, totalGrid->object)->SetItem(item);
  totalGrid->Reposition();
}

// The calendar has fifteen days. From now on the catalogue says so too, whatever the server sent.
void ShopMembershipPop::RewardSet() {
  constexpr int DaysOfCalendar = 15;
  membershipGoods->basic->TotalDays = DaysOfCalendar;
  const int id = membershipGoods->basic->MembershipBasicId;
  auto giftsOf = [id](int day) {
    return UserData::Instance()->shopData->ShopInfoData->MembershipItemList.FindAll(
        [=](const auto& gift) { return gift->MembershipBasicId == id && gift->Days == day; });
  };

  day15DirectRewared->SetActive(membershipGoods->IsActive());
  day15OneDay->text = Format(TextOf(SysMessageType::Shop_Membership_Day), 1);
  const bool isAdPass = membershipGoods->IsAdMemberShip();
  day15AdObj->SetActive(isAdPass);
  const auto direct = isAdPass ? List<Ref<Zez::MembershipItem>>() : giftsOf(1);
  for (int i = 0; i < std::ssize(day15Direct); ++i) {
    day15Direct[i].holder->SetActive(i < direct.Count());
    if (i >= direct.Count()) continue;
    day15Direct[i].Item->picture = ShopMembershipReward::PictureOf(*direct[i]);
    day15Direct[i].ItemName->text = Common::GetItemName(direct[i]->ItemType, direct[i]->BasicId);
    day15Direct[i].Num->text = Format("x{0}", direct[i]->Count);
  }
  for (int day = 2; const Ref<ShopMembershipReward>& cell : rewardList) {
    const auto gifts = giftsOf(day++);
    cell->object->SetActive(!gifts.empty());
    if (!gifts.empty()) cell->SetItem(membershipGoods, gifts[0]);
  }
}

void ShopMembershipPop::OnClickBuy() {
  AudioManager::Instance()->PlayUINormalClk();
  const Zez::MembershipBasic& row = *membershipGoods->basic;
  if (!Common::CheckPrice(row.PriceType, row.PriceValue)) return;
  const auto message = New<ZezGame::ShopMembershipBuyReq>();
  message->MembershipBasicId = row.MembershipBasicId;
  Quintaro2WebClient::Request(message, true, {this, &ShopMembershipPop::RcvShopMembershipBuy});
}

void ShopMembershipPop::RcvShopMembershipBuy(Ref<ZezGame::ShopMembershipBuyRes> answer) {
  TakeOfferReward(answer->RewardData);
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->UpdateShopData();
}
