#include "ui/shop/ShopListDailyDeal.h"

#include "app/common/Items.h"
#include "app/common/Prices.h"
#include "app/requests/Quintaro2WebClient.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/common/ChargePopup.h"
#include "ui/common/CommonItemUI.h"
#include "ui/shop/ShopRewards.h"

SCREEN(ShopListDailyDeal, ShopListCell,
  WIDGETS(lb_Names, gradeBacks, sp_Back, itemParent, lb_ItemCount)
  ROWS(lb_Names, 2) ROWS(gradeBacks, 2))

void ShopListDailyDeal::SetGoods(const Ref<DailyDealGoodsData>& goods) {
  dailyGoods = goods;
  const Zez::Item& item = *goods->goods->GoodsItem;
  const bool isRare = Common::GetItemRarity(item) > +Zez::Rarity::Major;
  for (int i = 0; i < std::ssize(gradeBacks); ++i) gradeBacks[i]->SetActive(i == isRare);
  sp_Back->image = Format("BackShop{0}", isRare ? 2 : 1);
  lb_Names.at(isRare)->text = Common::GetItemName(item);

  if (!itemUI) itemUI = CommonItemUI::CreateItemUI(itemParent);
  itemUI->SetItem(item);
  itemUI->SetItemCountEnable(false);
  lb_ItemCount->text = Format("x{0}", item.Count);
  SetPrice(goods->goods->PriceValue, goods->goods->PriceValue, goods->goods->PriceType);
  SetSoldOut(!goods->goods->BuyAble);
}

// The purchase names what is asked about now: a new day brings the cell another deal, and the question stays open.
void ShopListDailyDeal::OpenGoods() {
  const Zez::ShopDailyDealGoods& deal = *dailyGoods->goods;
  const auto message = New<ZezGame::ShopDailyDealBuyReq>();
  message->ItemType = deal.GoodsItem->Type;
  message->BasicId = deal.GoodsItem->BasicId;
  message->Day = UserData::Instance()->shopData->shopDailyDealInfo->Day;
  auto buy = [this, message, type = deal.PriceType, price = deal.PriceValue] {
    if (Common::CheckPrice(type, price)) RequestShopDailyDealBuy(message);
  };
  CreateChargePopup({.title = Common::GetItemName(*deal.GoodsItem),
                     .text = TextOf(SysMessageType::Shop_Purchase),
                     .price = deal.PriceValue,
                     .priceType = deal.PriceType,
                     .buy = {this, buy}});
}

void ShopListDailyDeal::RequestShopDailyDealBuy(const Ref<ZezGame::ShopDailyDealBuyReq>& message) {
  Quintaro2WebClient::Request(message, true, {this, &ShopListDailyDeal::RcvShopDailyDealBuy});
  Quintaro2WebClient::StayDark();
}

void ShopListDailyDeal::RcvShopDailyDealBuy(Ref<ZezGame::ShopDailyDealBuyRes> answer) {
  ShopRewards::Receive(answer->RewardData);
}
