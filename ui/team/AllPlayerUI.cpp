/*
 * Lists the cards sorted and grouped by the chosen tab, in rising or falling order. SetSortedData
 * rebuilds sortedPlayers and groups, GetReuseItemList turns the groups into places for titles and
 * cards, and the scroll view asks the getters for the contents by index. The two lists must
 * therefore always be rebuilt together. A change of tab or order lays the list out anew, while a
 * change of cards or deck only refreshes it.
 */
#include "ui/team/AllPlayerUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/device/Store.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/players/PlayerChangePop.h"

using namespace CustomReuseScroll;

namespace {

constexpr char SORTTAP_SAVE[] = "SORTTAP";
constexpr int CardsInARow = 5;

}  // namespace

SCREEN(AllPlayerUI, Screen,
  WIDGETS(sortingToggle, lb_Order, sp_Order, reuseView)
  SETTINGS(firstTitle, firstCard, cardStep, nextTitle)
  EVENTS(OrderTapClk))

void AllPlayerUI::OnCreate() {
  WhileShown(&LobbyController::playerCardUpdate, &AllPlayerUI::DataUpdateUI);
  WhileShown(&LobbyController::deckUpdate, &AllPlayerUI::DataUpdateUI);
  // The stored number may lie outside the enum, so it is clamped: 7 becomes 3, which is OVR, and
  // -1 becomes 0, which is CLASS.
  sortType = E_SORT(std::clamp(Store::Current().GetInt(SORTTAP_SAVE), 0, int(E_SORT::OVR)));
  sortingToggle->Init({this, &AllPlayerUI::TapSort});
  sortingToggle->SetTap(int(sortType), false);
  OrderButtonSet();

  // Both getters look into the members when they are called, so they follow each new sorting
  // without being set again.
  auto titleAt = [this](int group) { return GetCategoryName(group); };
  auto cardAt = [this](int index) { return sortedPlayers.at(index); };
  const Action<int> tapped{this, &AllPlayerUI::PlayerCardClk};
  // Getter 0 takes a group's index and getter 1 a place in sortedPlayers. GetReuseItemList has to
  // number its items in the same way.
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<std::string>>(titleAt));
  reuseView->SetReuseDataGetter(1, New<ScrollItemLinkData<Ref<UserPlayerData>>>(cardAt, tapped));
  UpdateUI(true);
}

void AllPlayerUI::UpdateUI(bool forceUpdate) {
  // Sorting comes first, because both branches below read the new lists.
  SetSortedData();
  if (forceUpdate) {
    // The places of titles and cards are worked out only here. The other branch keeps those of the
    // last Initialize.
    reuseView->Initialize(GetReuseItemList());
  } else {
    reuseView->UpdateList(false);
  }
}

void AllPlayerUI::OrderButtonSet() {
  const bool descending = orderType == E_ORDER::DESC;
  lb_Order->text = TextOf(descending ? SysMessageType::Management_Own_Sort_6 : SysMessageType::Management_Own_Sort_5);
  sp_Order->flipY = descending;
}

void AllPlayerUI::SetSortedData() {
  // The keys are worked out once for each card, not at every comparison.
  std::vector<std::pair<std::vector<int>, Ref<UserPlayerData>>> keyed;
  for (const auto& card : UserData::Instance()->team->AllPlayers()) keyed.emplace_back(SortKeysOf(*card), card);
  // The vectors compare from the first key on, and cards with equal keys keep their order from
  // AllPlayers.
  std::ranges::stable_sort(keyed, {}, [](const auto& entry) -> const auto& { return entry.first; });

  sortedPlayers.clear();
  groups.clear();
  for (const auto& [keys, card] : keyed) {
    sortedPlayers.push_back(card);
    const int key = GroupKeyOf(*card);
    // One comparison with the last group is enough, since the sorting has put equal group keys
    // side by side. Keys 1, 1, 2 give the groups {1, 2} and {2, 1}. Without cards there are no
    // groups.
    if (groups.empty() || groups.back().key != key) groups.push_back({key, 0});
    ++groups.back().count;
  }
}

// In either order those who are owned come first.
std::vector<int> AllPlayerUI::SortKeysOf(const UserPlayerData& card) const {
  // Falling order is made by negating the keys. The notOwned key has no sign, which keeps it the
  // same in both orders.
  const int sign = orderType == E_ORDER::ASC ? 1 : -1, notOwned = card.IsOwn() ? 0 : 1;
  const int group = sign * GroupKeyOf(card), rarity = sign * +card.rarity, id = sign * card.basicId;
  const int position = sign * +card.GetCardPosition();
  switch (sortType) {
    // The group key has to come first in the three grouped sorts. Otherwise SetSortedData would
    // split one group into several with the same title.
    case E_SORT::CLASS: return {group, notOwned, rarity, position, id};
    case E_SORT::POSITION: return {group, notOwned, rarity, id};
    case E_SORT::RARITY: return {group, notOwned, position, id};
    // Ownership leads here because there is only one group. In falling order an owned 90 gives {0,
    // -90}, an owned 80 {0, -80} and a missing 95 {1, -95}, so they stand as 90, 80, 95.
    case E_SORT::OVR: return {notOwned, sign * card.OVR(), rarity, position, id};
  }
  return {};
}

// Takes the sign-free value, since GetCategoryName turns it back into the class, position or
// rarity that it came from.
int AllPlayerUI::GroupKeyOf(const UserPlayerData& card) const {
  switch (sortType) {
    case E_SORT::CLASS: return card.getClass;
    case E_SORT::POSITION: return +card.GetCardPosition();
    case E_SORT::RARITY: return +card.rarity;
    // One key for all cards puts them under a single title.
    case E_SORT::OVR: return 0;
  }
  return 0;
}

// Takes the index of a group, not its key; an index past the end throws.
std::string AllPlayerUI::GetCategoryName(int group) const {
  const int key = groups.at(group).key;
  switch (sortType) {
    case E_SORT::CLASS: return SysMessageTableHelper::GetClass(key);
    case E_SORT::POSITION: return SysMessageTableHelper::GetCardDefence(E_CARDSORTPOSITION(key));
    case E_SORT::RARITY: return SysMessageTableHelper::GetRarity(Rarity(key));
    case E_SORT::OVR: return TextOf(SysMessageType::Management_Own_Sort_1);
  }
  return "";
}

std::vector<ReuseBaseData> AllPlayerUI::GetReuseItemList() const {
  std::vector<ReuseBaseData> items;
  float title = firstTitle;
  // Cards are numbered through all groups, titles by group. With groups of 7 and 3 cards, the
  // titles are items 0 and 1, and the cards of the second group begin at 7.
  int firstOfGroup = 0;
  for (int group = 0; group < std::ssize(groups); ++group) {
    items.push_back({.poolIdx = 0, .itemIdx = group, .position = {0, title, 0}});
    const int count = groups[group].count;
    const ReuseDataGropVertical cards(Vec2{0, title} + firstCard, cardStep, CardsInARow, count, firstOfGroup, 1);
    items.insert(items.end(), cards.GetReuseDataList().begin(), cards.GetReuseDataList().end());
    // The next title hangs on where this group's cards end, so a group with more rows pushes all
    // later ones on.
    title = cards.EndItemPos().y + nextTitle;
    firstOfGroup += count;
  }
  return items;
}

void AllPlayerUI::TapSort(int sort) {
  sortType = E_SORT(sort);
  // Saved for the next OnCreate. The order is not saved and begins as ASC on a new screen.
  Store::Current().SetInt(SORTTAP_SAVE, sort);
  Store::Current().Save();
  UpdateUI(true);
}

void AllPlayerUI::OrderTapClk() {
  AudioManager::Instance()->PlayUINormalClk();
  orderType = orderType == E_ORDER::ASC ? E_ORDER::DESC : E_ORDER::ASC;
  OrderButtonSet();
  UpdateUI(true);
}

void AllPlayerUI::PlayerCardClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  // The index counts through all groups, as GetReuseItemList gave it out.
  const Ref<UserPlayerData> card = sortedPlayers.at(index);
  const Ref<PlayerChangePop> popup = Open<PlayerChangePop>();
  const Ref<UserDeckInfo> deck = UserData::Instance()->team->GetCurrentDeck();
  // A card in the current deck opens the popup through SetPopList, any other through SetPopTarget.
  if (deck->IsEquippedPlayer(card->basicId, card->GetPlayerType())) {
    popup->SetPopList(card);
  } else {
    popup->SetPopTarget(card);
  }
}
