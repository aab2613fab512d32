/*
 * Lets the player choose copies of other cards, shows the XP and gold they come to, and sends them
 * to the server to be fed to targetPlayer. The choice lives in the selectCount of the entries in
 * chargeList, which the list, the detail and the totals share. A click handler changes those
 * counts and then calls UpdateUI, which works out both sides of the screen afresh. The list and
 * the detail take turns, switched by ShowList. The answer updates the account, rebuilds the list
 * and opens XpChargeFlow.
 */
#include "ui/charging/XpChargePop.h"

#include "app/common/Grades.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/numbers/NumberUI.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardUI.h"
#include "ui/charging/XpChargeFlow.h"
#include "ui/common/CurrencyUI.h"

using namespace CustomReuseScroll;

SCREEN(XpChargePop, Screen,
  WIDGETS(lb_Name, ovrNum, targetCardUI, tx_Card, xpSlider, lb_AmountNum, price, chargeMask)
  WIDGETS(listObj, notExistListObj, reuseView, sortingToggle, lb_Order, sp_Order, checkRarityArr)
  WIDGETS(detailObj, selectCardUI, lb_ChargeNum, btn_Min, btn_Max)
  SETTINGS(firstCard, cardStep, cardsInARow)
  EVENTS(OrderClk, RarityAllClk, MinClk, MaxClk, ApplyClk, DetailCloseClk, AddCard, MinusCard, ChargeClk))
SCREEN_PATH(XpChargePop, "UI/Prefabs/charging/XpChargePopupUI")

void XpChargePop::OnCreate() {
  // Both calls take a place in chargeList as it is now sorted, so the view has to be initialised
  // again whenever the list is rebuilt or sorted.
  auto entryAt = [this](int index) { return chargeList.at(index); };
  const Action<int> choose{this, &XpChargePop::PlayerCardClk};
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<Ref<ChargeSelectData>>>(entryAt, choose));
  sortingToggle->Init({this, &XpChargePop::TapSort});
  sortingToggle->SetTap(int(sortType), false);
}

void XpChargePop::Init(const Ref<UserPlayerData>& target, Action<> changed) {
  targetPlayer = target;
  updatePopCall = std::move(changed);
  lb_Name->text = target->name();
  Common::SetOvrNumberUI(ovrNum, target->OVR());
  tx_Card->Load("Texture/CardThumbnail/CardTexture_" + ToText(target->rarity));
  ShowList(true);
  SetCardList();
  UpdateUI();
}

void XpChargePop::UpdateUI() {
  LeftInfoUpdate();
  RightInfoUpdate();
}

// The list.

// All with copies to spare, and nothing chosen yet.
void XpChargePop::SetCardList() {
  chargeList.clear();
  for (const Ref<UserPlayerData>& card : UserData::Instance()->team->AllPlayers()) {
    // The card to be fed is left out by its basicId, so it cannot be fed to itself.
    if (card->count < 1 || !card->IsOwn() || card->basicId == targetPlayer->basicId) continue;
    chargeList.push_back(New<ChargeSelectData>(ChargeSelectData{.playerData = card}));
  }
  ShowFromTheStart();
}

void XpChargePop::ShowFromTheStart() {
  const bool ascending = orderType == E_ORDER::ASC;
  // Sorting moves shared entries about, so the counts already chosen and chargePlayer outlast it.
  // Descending order compares the other way instead of reversing the list, so entries with equal
  // keys keep their order either way.
  std::ranges::stable_sort(
      chargeList, [&](const SortKey& a, const SortKey& b) { return ascending ? a < b : a > b; },
      [this](const Ref<ChargeSelectData>& entry) { return KeyOf(*entry->playerData); });
  lb_Order->text = TextOf(ascending ? SysMessageType::Management_Own_Sort_5 : SysMessageType::Management_Own_Sort_6);
  sp_Order->flipY = !ascending;
  reuseView->Initialize(
      ReuseDataGropVertical(firstCard, cardStep, cardsInARow, int(std::ssize(chargeList))).GetReuseDataList());
}

// Keys are compared from the left, and places a shorter key leaves over are 0. By position, a card
// of position 3, rarity 2 and id 51 gives {3, 2, 51, 0}, so rarity decides between cards of one
// position, and the id between those of one rarity too.
XpChargePop::SortKey XpChargePop::KeyOf(const UserPlayerData& card) const {
  const int rarity = +card.rarity, position = +card.positionType;
  switch (sortType) {
    case E_SORT::CLASS: return {card.getClass, rarity, position, card.basicId};
    case E_SORT::POSITION: return {position, rarity, card.basicId};
    default: return {rarity, position, card.basicId};
  }
}

void XpChargePop::TapSort(int tab) {
  sortType = E_SORT(tab);
  ShowFromTheStart();
}

void XpChargePop::OrderClk() {
  AudioManager::Instance()->PlayUINormalClk();
  orderType = orderType == E_ORDER::ASC ? E_ORDER::DESC : E_ORDER::ASC;
  ShowFromTheStart();
}

void XpChargePop::ShowList(bool list) {
  listObj->SetActive(list);
  detailObj->SetActive(!list);
}

// What the choice brings and costs.

int64_t XpChargePop::TotalGetXp() const {
  int64_t xp = 0;
  for (const Ref<ChargeSelectData>& entry : chargeList) {
    // The XP of a copy depends on the rarity of both cards. At 50 a copy, 3 copies add 150. The
    // count is widened first, so the product is worked out in 64 bits.
    xp += int64_t{entry->selectCount} *
          Tables().playerXpFillTable.FillXp(targetPlayer->rarity, entry->playerData->rarity);
  }
  return xp;
}

int64_t XpChargePop::TotalNeedGold() const {
  int64_t copies = 0;
  for (const Ref<ChargeSelectData>& entry : chargeList) copies += entry->selectCount;
  // A copy costs by the rarity of the card that is fed, not of the copy: at 200 each, 5 copies of
  // any cards cost 1000.
  return copies * Tables().playerXpFillCostTable.GetCost(+targetPlayer->rarity);
}

void XpChargePop::LeftInfoUpdate() {
  targetCardUI->Setting(targetPlayer);
  targetCardUI->SetXPEnable(false);
  const int64_t xp = TotalGetXp(), total = targetPlayer->xp + xp;
  // The XP already held counts too. With a gauge of 100, 30 held and 250 chosen, the total of 280
  // shows as 2 full gauges and a bar at 0.8. The table must give a gauge above 0, since it is
  // divided by.
  const int gauge = Tables().playerXpTable.GetMaxXP(+targetPlayer->rarity);
  lb_AmountNum->text = ToText(total / gauge);
  xpSlider->SetValue(float(total % gauge) / float(gauge));
  price->Setting(TotalNeedGold(), Zez::PriceType::Gold);
  chargeMask->SetActive(xp == 0 || !UserData::Instance()->PriceValueCheck(Zez::PriceType::Gold, TotalNeedGold()));
}

void XpChargePop::RightInfoUpdate() {
  notExistListObj->SetActive(chargeList.empty());
  // A hidden list is not refreshed, so a handler that switches sides calls ShowList before
  // UpdateUI.
  if (listObj->IsShown()) {
    reuseView->UpdateList(false);
    for (size_t i = 0; i < checkRarityArr.size(); ++i) checkRarityArr[i]->SetActive(IscheckRarity.at(i));
  }
  // chargePlayer is empty until a card has been clicked, so what follows must not run before the
  // detail is shown.
  if (!detailObj->IsShown()) return;
  const Ref<UserPlayerData>& card = chargePlayer->playerData;
  selectCardUI->Setting(card);
  lb_ChargeNum->text = ToText(chargePlayer->selectCount);
  btn_Max->interactable = chargePlayer->selectCount != card->count;
  btn_Min->interactable = chargePlayer->selectCount != 0;
}

// Choosing.

void XpChargePop::PlayerCardClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  const Ref<ChargeSelectData> entry = chargeList.at(index);
  if (entry->selectCount > 0) {
    entry->selectCount = 0;
    // The tick for the whole rarity goes as well, since one of its cards is now left out. Rarities
    // count from 1, the array from 0.
    IscheckRarity.at(+entry->playerData->rarity - 1) = false;
  } else {
    chargePlayer = entry;
    // The detail opens with all copies chosen, to be lowered there. RightInfoUpdate reads
    // chargePlayer once the detail shows, so it is set first.
    entry->selectCount = entry->playerData->count;
    ShowList(false);
  }
  UpdateUI();
}

void XpChargePop::RarityAllClk(int rarity) {
  AudioManager::Instance()->PlayUINormalClk();
  // The flipped tick is stored and used at once. It overrides counts set by hand: a card at 2 of 5
  // goes to 5 when the tick comes on, and to 0 when it goes off.
  const bool all = IscheckRarity.at(rarity - 1) = !IscheckRarity.at(rarity - 1);
  for (const Ref<ChargeSelectData>& entry : chargeList) {
    if (+entry->playerData->rarity == rarity) entry->selectCount = all ? entry->playerData->count : 0;
  }
  UpdateUI();
}

void XpChargePop::MaxClk() { Choose(chargePlayer->playerData->count); }

void XpChargePop::Choose(int count) {
  AudioManager::Instance()->PlayUINormalClk();
  chargePlayer->selectCount = count;
  UpdateUI();
}

void XpChargePop::ApplyClk() {
  AudioManager::Instance()->PlayUINormalClk();
  // The count stays as the detail left it, while DetailCloseClk sets it back to 0.
  ShowList(true);
  UpdateUI();
}

void XpChargePop::DetailCloseClk() {
  // The list must be back before Choose, whose UpdateUI then redraws it without this card's mark.
  ShowList(true);
  Choose(0);
}

void XpChargePop::AddCard() {
  if (chargePlayer->selectCount >= chargePlayer->playerData->count) return;
  ++chargePlayer->selectCount;
  UpdateUI();
}

void XpChargePop::MinusCard() {
  if (chargePlayer->selectCount > 0) --chargePlayer->selectCount;
  UpdateUI();
}

// Feeding.

void XpChargePop::ChargeClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (TotalGetXp() == 0 || !Common::CheckPrice(Zez::PriceType::Gold, TotalNeedGold())) return;
  const auto message = New<ZezGame::PlayerXpFillReq>();
  message->PlayerBasicId = targetPlayer->basicId;
  message->ChargePlayerList = message->ChargePlayerList.Empty();
  for (const Ref<ChargeSelectData>& entry : chargeList) {
    const UserPlayerData& card = *entry->playerData;
    // Batters and pitchers are different item types, so the type is sent along with the id.
    const auto type = card.IsPitcher() ? Zez::ItemType::Pitcher : Zez::ItemType::Batter;
    if (entry->selectCount > 0) message->ChargePlayerList.Add(New<Zez::Item>(type, card.basicId, entry->selectCount));
  }
  Quintaro2WebClient::Request(message, true, {this, &XpChargePop::RcvPlayerXpFill});
}

void XpChargePop::RcvPlayerXpFill(Ref<ZezGame::PlayerXpFillRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  // Cloned before the new numbers are written, because targetPlayer is changed in place and
  // XpChargeFlow needs the old count to show the difference.
  const Ref<UserPlayerData> before = targetPlayer->Clone();
  targetPlayer->count = answer->PlayerXp->Count;
  targetPlayer->xp = answer->PlayerXp->CurrentXp;
  for (const Ref<Zez::Item>& fed : answer->ChangedPlayerList) {
    // The answer holds the count that is left, not the number fed, so it replaces the old one.
    user->team->GetPlayerData(fed->BasicId)->count = fed->Count;
  }
  user->money->UpdateMoney(answer->Money);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // The account is up to date by here. Without a lobby, just the display is skipped.
  if (!lobby) return;
  lobby->playerCardUpdate.Notify();
  updatePopCall();

  ShowList(true);
  // Built again from the new counts, so cards with no copies left drop out and the choice starts
  // at nothing.
  SetCardList();
  UpdateUI();
  Open<XpChargeFlow>()->SetFlow(*before, targetPlayer, *answer);
}
