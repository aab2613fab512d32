/*
 * Shows one pack of currency or one uniform and sells it. Each SetPopup overload keeps its goods
 * and dresses the same widgets, with ShowAs switching the parts that differ. The two purchases run
 * alike but apart: a click handler makes the checks, the request sends the product's id, and the
 * answer updates the account, shows the gain, refreshes the shop and closes the popup. A handler
 * reads `moneyGoods` or `uniformGoods`, so the matching overload must have run first.
 */
#include "ui/shop/ShopItemInfoPop.h"

#include "app/common/Cards.h"
#include "app/common/Emblems.h"
#include "app/common/Prices.h"
#include "app/common/Reports.h"
#include "app/common/Rewards.h"
#include "app/common/Texts.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/shop/Goods.h"
#include "protocol/economy/ShopMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/shop/Purchase.h"

namespace {

constexpr int baseBackSize = 44, gabBackSize = 40;  // Behind one row of stats, and more for each further one.

// Whatever is not Gold counts as gems, here and in BalanceOf. The two must agree, because
// RcvShopMoneyGoodsBuy subtracts one from the other.
int64_t TotalOf(const Zez::Money& money, Zez::ItemType type) {
  return type == Zez::ItemType::Gold ? money.AllGold() : money.AllGem();
}

int64_t BalanceOf(Zez::ItemType type) {
  const MoneyManage& money = *UserData::Instance()->money;
  return type == Zez::ItemType::Gold ? money.GetTotalGold() : money.GetTotalGem();
}

// Of the other currencies the server decides.
bool HasTheGems(const auto& definition) {
  return definition.PriceType != Zez::PriceType::Gem || Common::CheckPrice(definition.PriceType, definition.PriceValue);
}

}  // namespace

SCREEN(ShopItemInfoPop, Screen,
  WIDGETS(lb_Name, lb_GetNumber, lb_TotalGetNumber, lb_Bonus, lb_Desc, lb_DescUniform, tx_ItemIcon, tx_Logo)
  WIDGETS(bonusLine, bonusBadge, logoFrame, eventObj, uniformInfoObj, sp_Back, Back, statSlots, dcButton)
  ROWS(statSlots, 4)
  EVENTS(OnClickBuy))
SCREEN_PATH(ShopItemInfoPop, "UI/Prefabs/shop/ShopItemPopUpUI")

void ShopItemInfoPop::StatSlot::Fill(Layout& layout) { WIDGETS(slot, Icon, Label) }

// Sets both descriptions each time, so that just one of them shows, whichever kind of goods came
// before.
void ShopItemInfoPop::ShowAs(bool uniform) {
  lb_Desc->object->SetActive(!uniform);
  lb_DescUniform->object->SetActive(uniform);
  logoFrame->SetActive(uniform);
}

void ShopItemInfoPop::SetPopup(const Ref<MoneyGoodsData>& goods) {
  moneyGoods = goods;
  const Zez::ShopGameMoney& pack = *goods->shopGameMoney;
  lb_Name->text = goods->goods->ProductName;
  tx_ItemIcon->Load("Texture/Shop/" + pack.ShopGameMoneyResource);
  lb_TotalGetNumber->text = Common::GetNumberFormat(pack.ItemValue);
  dcButton->Setting(pack.PriceBasicValue, pack.PriceValue, pack.PriceType);
  eventObj->SetActive(goods->IsEventGoods());

  // What the pack gives beyond its basic amount: ItemValue 1200 over ItemBasicValue 1000 is a
  // bonus of 200. At 0 the line and the badge are hidden. The percentage is not worked out from
  // this but comes ready in ItemBonusRatio.
  const int bonus = pack.ItemValue - pack.ItemBasicValue;
  bonusLine->SetActive(bonus != 0);
  bonusBadge->SetActive(bonus != 0);
  lb_GetNumber->text = Common::GetNumberFormat(pack.ItemBasicValue) + "+" + Common::GetNumberFormat(bonus);
  lb_Bonus->text = Format("{0}%", pack.ItemBonusRatio);
  sp_Back->image = pack.ItemType == Zez::ItemType::Gold ? "BackShop4" : "BackShop5";
  // A pack has no stats, so the panel that ShowStats fills is hidden.
  uniformInfoObj->Hide();
  ShowAs(false);
}

void ShopItemInfoPop::SetPopup(const Ref<UniformGoodsData>& goods) {
  uniformGoods = goods;
  const Zez::ShopUniformBasic& offer = *goods->uniformBasic;
  const auto uniform = Tables().uniformTable.Get(offer.UniformBasicId);
  lb_Name->text = TextOf(goods->goods->ProductNameId);
  tx_ItemIcon->picture = Common::GetUniformTexture(uniform);
  // Puts the picture at the origin, where the overload for money leaves it in its place.
  tx_ItemIcon->object->position = {};
  tx_Logo->picture = Common::GetLogoTexture(uniform);
  lb_TotalGetNumber->text = "";
  eventObj->SetActive(goods->IsEventGoods());
  dcButton->Setting(offer.PriceBasicValue, offer.PriceValue, offer.PriceType);
  bonusLine->Hide();
  bonusBadge->Hide();
  ShowStats(offer.UniformBasicId);
  // The background follows the grade: UniformGrade 3 gives BackShop3. With no table entry it is
  // left as it was.
  if (uniform) sp_Back->image = Format("BackShop{0}", uniform->UniformGrade);
  ShowAs(true);
}

void ShopItemInfoPop::ShowStats(int uniformId) {
  const auto stats = Tables().uniformStatusTable.GetUniformStatList(uniformId);
  uniformInfoObj->SetActive(!stats.empty());
  for (int i = 0; i < std::ssize(statSlots); ++i) {
    // Visibility is set before the `continue`, so that unused slots are hidden too: with two
    // stats, slots 0 and 1 show and 2 and 3 do not. The `continue` then keeps the index from
    // running past the list.
    statSlots[i].slot->SetActive(i < stats.Count());
    if (i >= stats.Count()) continue;
    statSlots[i].Icon->image = Common::GetUniformStatIcon(+stats[i]->PositionType);
    statSlots[i].Label->text = Format("{0}+{1}", SysMessageTableHelper::GetStatName(StatusType(stats[i]->StatusType)),
                                      stats[i]->UpStatusValue);
  }
  // One stat gives 44, and three give 44 + 40 * 2 = 124.
  Back->size.y = baseBackSize + gabBackSize * (stats.Count() - 1);
}

void ShopItemInfoPop::OnClickButton() {
  AudioManager::Instance()->PlayUINormalClk();
  // The limit and the sale's time come before the price. IsOffered may itself open a box that
  // closes this popup.
  if (!Purchase::IsOffered(*moneyGoods, object) || !HasTheGems(*moneyGoods->shopGameMoney)) return;
  if (moneyGoods->shopGameMoney->PriceType == Zez::PriceType::Cash) return;
  Purchase::Check(*moneyGoods, object, {this, &ShopItemInfoPop::RequestShopMoneyGoodsBuy});
}

void ShopItemInfoPop::RequestShopMoneyGoodsBuy() {
  const auto message = New<ZezGame::ShopMoneyGoodsBuyReq>();
  message->ProductId = moneyGoods->GetProductID();
  Quintaro2WebClient::Request(message, true, {this, &ShopItemInfoPop::RcvShopMoneyGoodsBuy});
}

// The gain is what the wallet lacks, so the popup that shows it is also what brings the wallet up to date.
void ShopItemInfoPop::RcvShopMoneyGoodsBuy(Ref<ZezGame::ShopMoneyGoodsBuyRes> answer) {
  moneyGoods->goods->BuyCount = answer->BuyCount;
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // With no lobby there is no popup to carry the money, so the wallet takes the server's total at
  // once.
  if (!lobby) return UserData::Instance()->money->SetMoney(answer->TotalMoney);

  const Zez::ShopGameMoney& pack = *moneyGoods->shopGameMoney;
  // Must be worked out before the wallet is brought up to date, or the difference would be 0. A
  // new total of 5000 over a balance of 3800 shows a gain of 1200, and that includes anything else
  // the wallet had not yet heard of.
  const int64_t gain = TotalOf(*answer->TotalMoney, pack.ItemType) - BalanceOf(pack.ItemType);
  Common::CreateGetItemUI({.items = {New<Zez::Item>(pack.ItemType, 1, int32_t(gain))}, .money = answer->TotalMoney});
  AudioManager::Instance()->PlaySFX(pack.ItemType == Zez::ItemType::Gold ? "Sound/FX/Effect_Gold"
                                                                         : "Sound/FX/Effect_Jewel");
  lobby->UpdateShopData();
  object->Destroy();
  Common::ReportPurchase({.contentType = ToLower(ToText(pack.ItemType)),
                          .contentId = moneyGoods->GetProductID(),
                          .price = pack.PriceValue,
                          .quantity = pack.ItemValue,
                          .priceType = pack.PriceType});
}

void ShopItemInfoPop::OnClickUniformButton() {
  AudioManager::Instance()->PlayUINormalClk();
  // The same order of checks as for money, on the uniform's own price.
  if (!Purchase::IsOffered(*uniformGoods, object) || !HasTheGems(*uniformGoods->uniformBasic)) return;
  Purchase::Check(*uniformGoods, object, {this, &ShopItemInfoPop::RequestShopUniformBuy});
}

void ShopItemInfoPop::RequestShopUniformBuy() {
  const auto message = New<ZezGame::ShopUniformGoodsBuyReq>();
  message->ProductId = uniformGoods->GetProductID();
  Quintaro2WebClient::Request(message, true, {this, &ShopItemInfoPop::RcvShopUniformBuy});
}

void ShopItemInfoPop::RcvShopUniformBuy(Ref<ZezGame::ShopUniformGoodsBuyRes> answer) {
  // Booked before the lobby is looked for, so the account has the uniform even when nothing can be
  // shown.
  UserData::Instance()->RewardGet(answer->Reward, true);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  const Zez::ShopUniformBasic& offer = *uniformGoods->uniformBasic;
  Common::ShowReward(answer->Reward, {.items = {New<Zez::Uniform>(offer.UniformBasicId)}});
  lobby->playerCardUpdate.Notify();
  lobby->UpdateShopData();
  object->Destroy();
  Common::ReportPurchase({.contentType = "uniform",
                          .contentId = uniformGoods->GetProductID(),
                          .price = offer.PriceValue,
                          .priceType = offer.PriceType});
}
