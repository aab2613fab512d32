/*
 * Splits the contents into currencies, which are listed straight away, and other items, which
 * become hidden cells and are dealt one after another. The state goes from CREATEITEMS through
 * OPENNING to END, and cells can be turned only in the middle one. A click on a cell and the skip
 * button both lead to Co_Turn, which opens the cells, waits for their counting and presents new
 * cards. When it ends, EndIfAllAreOpen checks whether the way out can be offered. Closing clears
 * the shop's note of the box to buy again, and destruction brings back the lobby music.
 */
#include "ui/boxes/BoxOpenResultUI.h"

#include "app/common/Emblems.h"
#include "app/common/Items.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/scene/Finally.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/shop/ShopData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/RewardBoxTables.h"
#include "ui/boxes/BoxOpenResultItem.h"
#include "ui/boxes/OpeningUI.h"
#include "ui/cards/CharGetFlow.h"
#include "ui/shop/BoxItemInfoPop.h"

namespace {

constexpr float SecondsBeforeDealing = 1;
constexpr float CREATETIME = 0.25f;  // From one cell to the next.

void PlayDealingSound(Rarity rarity) {
  AudioManager::Instance()->PlaySFX(rarity == Rarity::Legend    ? "Sound/FX/Effect_RewardCardLegend"
                                    : rarity == Rarity::AllStar ? "Sound/FX/Effect_RewardCardAllstar"
                                                                : "Sound/FX/Effect_RewardCardMinor");
}

// Absent unless the box was bought in the shop, which has more of them.
Ref<BoxGoodsData> BoxToBuyAgain() {
  // The note in the shop data may be of another kind of goods, for which the cast gives nothing,
  // or the box may have reached its purchase limit.
  const auto box = UserData::Instance()->shopData->oneMoreGoodsData.As<BoxGoodsData>();
  return box && box->BuyAbleCountCheck() ? box : nullptr;
}

}  // namespace

SCREEN(BoxOpenResultUI, Screen,
  WIDGETS(grid, itemObj, currencyGrid, currencyObjs, buttons, btn_Ok, btn_Skip, btn_OneMore, titleObj, hintObj)
  WIDGETS(bonusObj, tx_BonusIcon, lb_BonusGold, lb_BonusCard)
  SETTINGS(buttonsWithoutCurrency, mostInALine, largestScale)
  EVENTS(SkipClk, OkClk, OneMoreClk))
SCREEN_PATH(BoxOpenResultUI, "UI/Prefabs/boxes/BoxOpenResultUI")

void BoxOpenResultUI::CurrencySlot::Fill(Layout& layout) { WIDGETS(slot, Icon, Label) }

// Both lists in SetResultPop are split by this one test, so an item lands in exactly one of them.
// A type added here is no longer dealt as a cell.
bool BoxOpenResultUI::IsCurrency(Zez::ItemType type) {
  using enum Zez::ItemType;
  return type == Gold || type == Gem || type == Clover || type == StatusResetTicket;
}

void BoxOpenResultUI::SetResultPop(const Ref<Zez::Item>& rootItem, const List<Ref<Zez::Item>>& items,
                                   const Ref<BoxBonusData>& bonusData, bool skip) {
  auto isCurrency = [](const Ref<Zez::Item>& item) { return IsCurrency(item->Type); };
  Start(Co_Deal(items.FindAll(std::not_fn(isCurrency)), skip));  // First, since it brings the way out.
  const List<Ref<Zez::Item>> currencies = items.FindAll(isCurrency);
  ShowCurrencies({currencies.begin(), currencies.end()});
  ShowBonus(rootItem, bonusData);
}

void BoxOpenResultUI::ShowCurrencies(std::vector<Ref<Zez::Item>> currencies) {
  // Stable, so that entries of the same type keep the order in which they came.
  std::ranges::stable_sort(currencies, {}, [](const Ref<Zez::Item>& item) { return item->Type; });
  for (size_t i = 0; i < currencyObjs.size(); ++i) {
    currencyObjs[i].slot->SetActive(i < currencies.size());
    if (i >= currencies.size()) continue;
    currencyObjs[i].Icon->image = Common::GetItemCurrencyIconStr(*currencies[i]);
    currencyObjs[i].Label->text = Format("{0}", currencies[i]->Count);
  }
  currencyGrid->Reposition();
  if (currencies.empty()) buttons->position = buttonsWithoutCurrency;
}

void BoxOpenResultUI::ShowBonus(const Ref<Zez::Item>& rootItem, const Ref<BoxBonusData>& bonusData) {
  const bool shown = rootItem && bonusData && rootItem->Type == Zez::ItemType::RewardBox &&
                     RewardBoxEx::HasLeagueBonus(Tables().rewardBoxBasicTable.GetData(rootItem->BasicId));
  bonusObj->SetActive(shown);
  if (!shown) return;
  lb_BonusGold->text = Format(TextOf(SysMessageType::RewardBox_SuperRankingBonus), bonusData->BonusGold);
  lb_BonusCard->text = Format(TextOf(SysMessageType::RewardBox_SuperRankingBonus), bonusData->BonusCard);
  tx_BonusIcon->picture = Common::GetGradeEmblem();
}

void BoxOpenResultUI::MakeCells(const List<Ref<Zez::Item>>& items) {
  for (int i = 0; i < items.Count(); ++i) {
    const auto cell = MakeHidden(itemObj, grid->object)->Get<BoxOpenResultItem>();
    resultItems.push_back(cell);
    // Guarded for each cell, so that an item which cannot be shown does not stop the making of the
    // rest. The cell is in resultItems by then and can still be turned.
    Guard([&] { cell->SetItem(items[i], {this, [this, i] { ListItemClk(i); }}); });
  }
  const bool oneLine = items.Count() <= mostInALine;
  // With 7 as the most in a line, 4 items give one line of 4, and 9 items give two lines of 5 and
  // 4. An empty list still gets 1, which keeps the division below from having a zero divisor.
  grid->perLine = oneLine ? std::max(items.Count(), 1) : (items.Count() + 1) / 2;
  // With 7 in a line at most, 15 items make a line of 8 and a scale of 7 / 8 = 0.875. For 9 items
  // 7 / 5 is above 1, so the scale stays 1.
  const float scale = std::min(oneLine ? largestScale : 1, static_cast<float>(mostInALine) / grid->perLine);
  grid->object->scale = {scale, scale, 1};
  grid->Reposition();

  // A shorter second line stands in the middle too.
  const float indent = (2 * grid->perLine - items.Count()) * grid->cell.x / 2;
  for (int i = grid->perLine; i < items.Count(); ++i) resultItems[i]->object->position.x += indent;
}

Sequence BoxOpenResultUI::Co_Deal(List<Ref<Zez::Item>> items, bool skip) {
  co_await Seconds(SecondsBeforeDealing);
  MakeCells(items);
  for (const Ref<BoxOpenResultItem>& cell : resultItems) {
    cell->object->Show();
    // A skipped opening shows the cells without sound or pause, and gets one sound for the best of
    // them at the end.
    if (skip) continue;
    PlayDealingSound(cell->rarity);
    co_await Seconds(CREATETIME);
  }
  // Set only after the last cell is out, so that clicks during the dealing are ignored and Co_Turn
  // never works on a half-dealt list.
  state = E_UISTATE::OPENNING;
  btn_Skip->Show();
  hintObj->SetActive(!items.empty());
  if (skip) PlayDealingSound(BestRarityOf(items));  // Last, since it fails on an item that no table has.
}

void BoxOpenResultUI::ListItemClk(int idx) {
  if (state != E_UISTATE::OPENNING || turning || resultItems[idx]->isOpen) return;
  AudioManager::Instance()->PlayUINormalClk();
  turning = Start(Co_Turn({resultItems[idx]}));
}

void BoxOpenResultUI::SkipClk() {
  if (state != E_UISTATE::OPENNING || turning) return;
  AudioManager::Instance()->PlayUINormalClk();
  btn_Skip->Hide();
  hintObj->Hide();
  // May be empty when nothing but currencies came. Co_Turn then has nothing to wait for, and
  // EndIfAllAreOpen finds no closed cell, so the skip button still leads to the end.
  std::vector<Ref<BoxOpenResultItem>> closed = resultItems;
  std::erase_if(closed, [](const Ref<BoxOpenResultItem>& cell) { return cell->isOpen; });
  turning = Start(Co_Turn(closed));
}

// All at once. Then each card that is new to the account has its show.
Sequence BoxOpenResultUI::Co_Turn(std::vector<Ref<BoxOpenResultItem>> cells) {
  // Runs even when a step below fails, so the player is not left without the OK button. After a
  // single cell it changes nothing as long as others are closed.
  Finally offerWayOut([this] { EndIfAllAreOpen(); });
  if (!cells.empty()) AudioManager::Instance()->PlaySFX("Sound/FX/Effect_CardOpen");
  for (const Ref<BoxOpenResultItem>& cell : cells) cell->Open();
  co_await While([&cells] {
    return std::ranges::any_of(cells, [](const Ref<BoxOpenResultItem>& cell) { return !cell->isOpenEnd; });
  });
  const Ref<UserData> user = UserData::Instance();
  for (const Ref<BoxOpenResultItem>& cell : cells) {
    if (!cell->playerData || !user->getPlayerList.Contains(cell->playerData->basicId)) continue;
    // Taken off the list before the show, so a second cell with the same card does not present it
    // again, nor does a failed show leave it there.
    user->getPlayerList.Remove(cell->playerData->basicId);
    const Ref<CharGetFlow> show = CharGetFlow::Present(*cell->playerData);
    // Holds the loop until the show is gone, so that several new cards are presented one by one.
    co_await While([show] { return bool(show); });
  }
}

void BoxOpenResultUI::EndIfAllAreOpen() {
  // The check for a live screen comes first, since the coroutine can also be ended by the screen's
  // own destruction, when its widgets must not be touched.
  if (!IsLive() || !std::ranges::all_of(resultItems, [](const Ref<BoxOpenResultItem>& cell) { return cell->isOpen; }))
    return;
  state = E_UISTATE::END;
  btn_Skip->Hide();
  hintObj->Hide();
  titleObj->Show();
  btn_Ok->Show();
  btn_OneMore->SetActive(bool(BoxToBuyAgain()));
}

void BoxOpenResultUI::OkClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Close();
}

// Before END the key does nothing, so the result cannot be left with cells still closed. The
// answer is true in both cases.
bool BoxOpenResultUI::OnBackKey() {
  if (state == E_UISTATE::END) Close();
  return true;
}

void BoxOpenResultUI::OneMoreClk() {
  AudioManager::Instance()->PlayUINormalClk();
  // Asked again at the click, as the box may have sold out since the button was shown. It has to
  // come before Close, which clears the note that BoxToBuyAgain reads.
  if (const Ref<BoxGoodsData> box = BoxToBuyAgain()) Open<BoxItemInfoPop>()->SetPopup(box);
  Close();
}

void BoxOpenResultUI::Close() {
  // Left in place, it would offer this box again under a later result that has nothing to do with
  // the shop.
  UserData::Instance()->shopData->oneMoreGoodsData = nullptr;
  object->Destroy();
}

void BoxOpenResultUI::OnDestroy() {
  if (App::Current().IsClosing() || Scenes::Current().IsEnding()) return;
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->PlayLobbyBGM();
}
