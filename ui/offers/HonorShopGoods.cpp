/*
 * Draws an offer and sells it. SetGoods keeps the offer and switches on the parts that fit its
 * item: a picture or a card, an amount of gold, the range of the purses, a uniform's logo or a
 * box's cards. A tap leads through a confirming popup to BuyProcess, which checks the offer again
 * before the request goes out. The answer sets the new balance and starts the payout, after which
 * the balance is redrawn and the list asked for anew. The purchase reads the offer through
 * honorGoods, so SetGoods has to come first.
 */
#include "ui/offers/HonorShopGoods.h"

#include "app/common/Cards.h"
#include "app/common/Emblems.h"
#include "app/common/Items.h"
#include "app/common/Rewards.h"
#include "app/common/Texts.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/Collections.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/Tweens.h"
#include "model/account/UserData.h"
#include "model/shop/HonorShopData.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/boxes/RewardBoxItemUI.h"
#include "ui/common/ChargePopup.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/lobby/BasicTopUI.h"
#include "ui/offers/HonorRandomGoldUI.h"
#include "ui/offers/OfferClock.h"

using Zez::ItemType;

SCREEN(HonorShopGoods, Screen,
  WIDGETS(rarityBack_Arr, title_Arr, tx_Icon, cardItem, dcButton, timeObj, limitObj, lb_Limit, soldOutObj)
  WIDGETS(lb_FixGoldNum, randomGoldObj, lb_RandomGold, uniformObj, tx_logo, tooltipObj, stats_Arr, tweenPos)
  WIDGETS(boxObj, boxCards, boxtipObj, boxTween)
  OPTIONAL(statsIcon_Arr)
  EVENTS(OnClickUI, UniformTooltipClk, UniformTooltipBackClk, BoxTooltipClk, BoxTooltipBackClk))
KNOWN_TO_LAYOUTS(ShopListHonor)

void HonorShopGoods::BoxCards::Fill(Layout& layout) { WIDGETS(holder, cardType, cardCnt, cardIcon) }

void HonorShopGoods::SetGoods(const Ref<HonorGoodsData>& goods) {
  honorGoods = goods;
  const Zez::HonorShopBasic& row = *goods->basic;
  // Counted from Normal, which gives 0; the next rarity gives 1 and so picks the second back and
  // the second title. A rarity beyond the titles lights no back.
  const int rarity = +row.Rarity - +Zez::Rarity::Normal;
  for (int i = 0; i < std::ssize(title_Arr); ++i) {
    rarityBack_Arr[i]->SetActive(i == rarity);
    if (i == rarity) title_Arr[i]->text = row.Name;
  }
  SetTexture();
  SetUniformUI();
  SetFixGoldUI();
  SetRandomGoldUI();
  SetBoxUI();
  dcButton->Setting(row.PriceValue, row.PriceValue, row.PriceType);
  timeObj->CountDown(goods->remainTime, SysMessageType::Shop_AvailableSale);
  // A limit of 0 means that there is none to show. With a limit of 3 and 1 bought, the label tells
  // of the 2 that are left.
  limitObj->SetActive(goods->goods->BuyLimitCount > 0);
  lb_Limit->text =
      Format(TextOf(SysMessageType::Shop_BuyLimitCount), goods->goods->BuyLimitCount - goods->goods->BuyCount);
  soldOutObj->SetActive(goods->IsSoldOut());
}

void HonorShopGoods::SetTexture() {
  const Zez::HonorShopItem& item = *honorGoods->item;
  const bool isCard = CommonItemUI::IsCardType(item.ItemType);
  tx_Icon->SetEnabled(!isCard);
  cardItem->object->SetActive(isCard);
  if (isCard) {
    cardItem->SetItem(item.ItemType, item.BasicId);
    cardItem->SetItemCountEnable(false);
  } else if (item.ItemType == ItemType::Gold || item.ItemType == ItemType::HonorShopRandomGold) {
    // For gold and purses the shop's row names the picture; the other kinds are looked up by type
    // and id.
    tx_Icon->Load("Texture/Shop/" + honorGoods->basic->Resource);
  } else {
    tx_Icon->picture = Common::GetItemTexture(item.ItemType, item.BasicId);
  }
}

void HonorShopGoods::SetUniformUI() {
  const bool isUniform = honorGoods->item->ItemType == ItemType::Uniform;
  uniformObj->SetActive(isUniform);
  // A cell is filled again with each new list, perhaps with another offer, so a tooltip left open
  // would tell of the wrong uniform.
  tooltipObj->Hide();
  if (isUniform) tx_logo->picture = Common::GetLogoTexture(honorGoods->item->BasicId);
}

void HonorShopGoods::SetFixGoldUI() {
  lb_FixGoldNum->object->SetActive(honorGoods->item->ItemType == ItemType::Gold);
  lb_FixGoldNum->text = Common::GetNumberFormat(honorGoods->item->Count);
}

void HonorShopGoods::SetRandomGoldUI() {
  const HonorShopData& shop = *UserData::Instance()->honorShopData;
  // Without purses there is no range, so the lowest and the highest are not asked of an empty
  // list.
  const bool isDrawn =
      honorGoods->item->ItemType == ItemType::HonorShopRandomGold && !shop.ShopInfoData->HonorShopRandomGolds.empty();
  randomGoldObj->SetActive(isDrawn);
  if (!isDrawn) return;
  lb_RandomGold->text = Format("{0}~{1}", Common::GetNumberFormat(shop.GetRandomGoldMin()),
                               Common::GetNumberFormat(shop.GetRandomGoldMax()));
}

// The best rarities, as many as there are places.
void HonorShopGoods::SetBoxUI() {
  boxObj->SetActive(honorGoods->item->ItemType == ItemType::RewardBox);
  boxtipObj->Hide();
  const auto certain = CertainCards(*honorGoods->goods);
  for (size_t i = 0; i < boxCards.size(); ++i) {
    const BoxCards& place = boxCards[i];
    place.holder->SetActive(i < certain.size());
    // With three places and two rarities, the third holder is hidden and its labels are left
    // alone. With four rarities, the fourth is dropped.
    if (i >= certain.size()) continue;
    const auto [rarity, count] = certain[i];
    place.cardIcon->Load(Format("Texture/CardThumbnail/Card_{0}", rarity));
    // Relies on the grade texts standing in the same order as the rarities: one step above Normal
    // takes the text one after Grade_Normal.
    place.cardType->text = TextOf(+SysMessageType::Grade_Normal + +rarity - +Zez::Rarity::Normal);
    place.cardCnt->text = ToText(count);
  }
}

void HonorShopGoods::UniformTooltipClk() {
  const auto stats = Tables().uniformStatusTable.GetUniformStatList(honorGoods->item->BasicId);
  tooltipObj->Show();
  // Stops at the shorter of the two, so stats beyond the last label are not shown. The icons have
  // a check of their own, as a layout may have fewer of them or none.
  for (int i = 0; i < stats.Count() && i < std::ssize(stats_Arr); ++i) {
    stats_Arr[i]->text = Format("{0}+{1}", SysMessageTableHelper::GetStatName(StatusType(stats[i]->StatusType)),
                                stats[i]->UpStatusValue);
    if (i < std::ssize(statsIcon_Arr)) {
      statsIcon_Arr[i]->image = Common::GetUniformStatIcon(+stats[i]->PositionType);
    }
  }
  tweenPos->Replay();
}

void HonorShopGoods::UniformTooltipBackClk() { tooltipObj->Hide(); }

void HonorShopGoods::BoxTooltipClk() {
  boxtipObj->Show();
  boxTween->Replay();
}

void HonorShopGoods::BoxTooltipBackClk() { boxtipObj->Hide(); }

void HonorShopGoods::OnClickUI() {
  if (honorGoods->IsSoldOut()) return;
  CreateChargePopup({.title = honorGoods->basic->Name,
                     .text = TextOf(SysMessageType::Shop_Purchase),
                     .basicPrice = honorGoods->basic->PriceValue,
                     .price = honorGoods->basic->PriceValue,
                     .priceType = honorGoods->basic->PriceType,
                     .buy = {this, &HonorShopGoods::BuyProcess}});
}

// Runs once the popup is confirmed, so what held at the tap is judged again: meanwhile the sale
// may have ended, or a new list may have changed honorGoods. The balance comes first, so a player
// who is short hears of that even when the sale is over too.
void HonorShopGoods::BuyProcess() {
  const Zez::HonorShopBasic& row = *honorGoods->basic;
  auto refuse = [](SysMessageType reason) {
    CreateDefaultPopup({.title = TextOf(SysMessageType::Common_Info), .text = TextOf(reason)});
  };
  if (!UserData::Instance()->PriceValueCheck(row.PriceType, row.PriceValue)) {
    return refuse(SysMessageType::ErrorMessage_ShopBuyInsufficientPayment);
  }
  if (honorGoods->IsSoldOut()) return;
  // No remainTime means an offer without an end. One that has just run out is refused, and the
  // list is fetched again because the one on show is out of date.
  if (honorGoods->remainTime && honorGoods->remainTime->NoTime()) {
    refuse(SysMessageType::Shop_Tap_SaleTimeOver);
    return LobbyController::Instance()->RequestHonorShopList();
  }
  RequestHonorGoodsBuy();
}

void HonorShopGoods::RequestHonorGoodsBuy() {
  const auto message = New<ZezGame::HonorGoodsBuyReq>();
  // Only the id of the row is sent, not the price; what is left of the points comes back with the
  // answer.
  message->HonorShopBasicId = honorGoods->basic->HonorShopBasicId;
  Quintaro2WebClient::Request(message, true, {this, &HonorShopGoods::RcvHonorGoodsBuy});
  Quintaro2WebClient::StayDark();
}

void HonorShopGoods::RcvHonorGoodsBuy(Ref<ZezGame::HonorGoodsBuyRes> answer) {
  // Taken over as the answer gives it, not reckoned from the price, and before
  // OnHonorPointsChanged so that the redraw finds the new figure.
  UserData::Instance()->HonorPoint = answer->HonorPoint;
  if (honorGoods->item->ItemType == ItemType::HonorShopRandomGold) {
    ShowGoldDraw(answer->RandomGoldId, answer->Reward);
  } else {
    ShowReward(answer->Reward);
  }
  OnHonorPointsChanged();
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->RequestHonorShopList();
}

// The gold comes when the draw has shown it: at once if there is nothing to show, or nobody to see it.
void HonorShopGoods::ShowGoldDraw(int randomGoldId, const Ref<Zez::RewardData>& reward) {
  auto& purses = UserData::Instance()->honorShopData->ShopInfoData->HonorShopRandomGolds;
  const auto won = purses.Find([=](const auto& purse) { return purse->HonorShopRandomGoldId == randomGoldId; });
  // Tied to nobody and holding the reward itself, so it still pays when this cell is gone by the
  // end of the draw.
  const Action<> pay{Nobody,
                     [reward] { UserData::Instance()->RewardGet(reward, true, UIManager::Instance()->object); }};
  if (!won || !LobbyController::Instance()) return pay();
  // Shuffles the account's own list in place, which is fine only as long as nothing relies on its
  // order. The purse won was found before and is held by its own reference, so it stays the right
  // one.
  ListExtensions::Shuffle(purses);
  Open<HonorRandomGoldUI>()->Init(*won, purses, pay);
}

void HonorShopGoods::ShowReward(const Ref<Zez::RewardData>& reward) {
  const Zez::HonorShopItem& item = *honorGoods->item;
  const bool isBox = item.ItemType == ItemType::RewardBox;
  UserData::Instance()->RewardGet(reward, true, isBox ? nullptr : UIManager::Instance()->object);
  // The account has its reward by now; only the display needs the lobby.
  if (!LobbyController::Instance()) return;
  Common::ShowReward(reward, {.rootItem = New<Zez::Item>(item.ItemType, item.BasicId, 1)});
}

void ShopListHonor::OnHonorPointsChanged() {
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->topUI->UpdateUI();
}
