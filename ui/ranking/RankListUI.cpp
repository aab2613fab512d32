/*
 * Builds a scrolling list from the answer of a ranking. Each UpdateUI starts with SetMyRank, which
 * also empties the old content, then appends lines and dividers, and ends with SetScrollItems,
 * which gives them their positions. The entries keep the order on the screen and point into lines
 * or categories, from which the getters set in OnCreate serve the scroll view.
 */
#include "ui/ranking/RankListUI.h"

#include "core/widgets/scroll/ReuseScrollView.h"
#include "protocol/club/ConfrontationRecords.h"
#include "protocol/club/CooperationMessages.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "ui/ranking/RankRow.h"

using namespace CustomReuseScroll;

SCREEN(MyLeagueCategory, ReuseScrollItem, WIDGETS(categoryObjs))
SCREEN(RankListUI, Screen,
  WIDGETS(reuseView)
  OPTIONAL(myRank)
  SETTINGS(firstRow, rowStep, categoryStep))

void MyLeagueCategory::UpdateItem(int idx, const Ref<ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  // One object is active at a time: SKIP, the third value, shows the third object.
  for (int i = 0; i < std::ssize(categoryObjs); ++i) categoryObjs[i]->SetActive(i == +Data<E_CATEGORY>());
}

void RankListUI::OnCreate() {
  // The getters look into the vectors when called, so they need not be set again after UpdateUI
  // refills them.
  auto lineAt = [this](int index) { return lines.at(index); };
  auto categoryAt = [this](int index) { return categories.at(index); };
  // Pool 0 is for ranking lines and pool 1 for dividers. Add, AddCategory and SetScrollItems use
  // the same numbers.
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<RankLine>>(lineAt));
  reuseView->SetReuseDataGetter(1, New<ScrollItemLinkData<MyLeagueCategory::E_CATEGORY>>(categoryAt));
}

// The line of promotion follows the last who rises; that of relegation precedes the first who falls.
void RankListUI::UpdateUI(const ZezGame::MyLeagueRankGetRes& league) {
  SetMyRank(league.MyRank ? std::optional(RankLine::Of(*league.MyRank)) : std::nullopt);
  for (const auto& player : league.TopRanks) {
    // With ten players, PromoteRank 3 and DemoteRank 8, the dividers come after 3 and before 8. A
    // limit that no listed player holds gives none.
    if (player->Rank == league.DemoteRank) AddCategory(MyLeagueCategory::E_CATEGORY::DEGRADE);
    Add(*player);
    if (player->Rank == league.PromoteRank) AddCategory(MyLeagueCategory::E_CATEGORY::PROMOTION);
  }
  SetScrollItems();
}

void RankListUI::UpdateUI(const ZezGame::GlobalRankGetRes& world, const Ref<Zez::GlobalRankInfo>& own) {
  SetMyRank(own ? std::optional(RankLine::Of(*own)) : std::nullopt);
  AddRanks(world.TopRanks, world.MyRanks);
  SetScrollItems();
}

void RankListUI::UpdateUI(const ZezGame::NationalRankGetRes& nations) {
  SetMyRank(nations.MyNationRankInfo ? std::optional(RankLine::Of(*nations.MyNationRankInfo)) : std::nullopt);
  for (const auto& country : nations.NationalRanks) Add(*country);
  SetScrollItems();
}

void RankListUI::UpdateUI(const ZezGame::NationalUserListGetRes& managers) {
  SetMyRank(std::nullopt);
  for (const auto& manager : managers.NationalUsers) Add(*manager);
  SetScrollItems();
}

void RankListUI::UpdateUI(const ZezGame::SuperSurvivalRankGetRes& runs) {
  SetMyRank(RankLine::Of(*runs.MyRank));
  for (const auto& player : runs.TopRanks) Add(*player);
  SetScrollItems();
}

void RankListUI::UpdateUI(const Zez::ConfrontationInfo& league) { ShowClubs(league.TopRanks, league.MyRanks); }
void RankListUI::UpdateUI(const ZezGame::ClubCooperationRankRes& event) { ShowClubs(event.TopRanks, event.MyRanks); }

template <class Entry>
void RankListUI::ShowClubs(const List<Ref<Entry>>& top, const List<Ref<Entry>>& around) {
  SetMyRank(RankLine::OfOwnClub());
  AddRanks(top, around);
  // The search has to follow AddRanks, which fills lines. A hit replaces the line without a rank
  // by one with rank, points and rewards.
  const auto own = std::ranges::find_if(lines, &RankLine::IsOwn);
  if (own != lines.end()) myRank->SetInfo(*own, true);
  SetScrollItems();
}

void RankListUI::SetMyRank(const std::optional<RankLine>& own) {
  // The vectors are cleared before the early return, so that a screen without myRank starts empty
  // too.
  entries.clear();
  lines.clear();
  categories.clear();
  if (!myRank) return;
  myRank->object->SetActive(own.has_value());
  if (own) myRank->SetInfo(*own, true);
}

template <class Entry>
void RankListUI::Add(const Entry& entry) {
  // The index is taken before the push, so it is that of the line added next.
  entries.push_back({0, int(lines.size())});
  lines.push_back(RankLine::Of(entry));
}

// Those around the player are only added where the top does not reach.
template <class Entry>
void RankListUI::AddRanks(const List<Ref<Entry>>& top, const List<Ref<Entry>>& around) {
  for (const auto& entry : top) Add(*entry);
  int first = -1;
  for (const auto& entry : around) first = first < 0 ? entry->Rank : std::min(first, entry->Rank);
  // With 50 at the top and 80 to 84 around the player, a divider and five lines follow. With 49 to
  // 52 there is no divider, and just 51 and 52 are added.
  if (first > top.Count()) AddCategory(MyLeagueCategory::E_CATEGORY::SKIP);
  for (const auto& entry : around) {
    if (entry->Rank > top.Count()) Add(*entry);
  }
}

void RankListUI::AddCategory(MyLeagueCategory::E_CATEGORY category) {
  entries.push_back({1, int(categories.size())});
  categories.push_back(category);
}

void RankListUI::SetScrollItems() {
  std::vector<ReuseBaseData> cells;
  float top = firstRow;
  for (const auto& [pool, index] : entries) {
    const float height = pool == 0 ? rowStep : categoryStep;
    // A position is the middle of its cell. With firstRow 0, rowStep 100 and categoryStep 40, a
    // line, a divider and a line lie at -50, -120 and -190.
    cells.push_back({.poolIdx = pool, .itemIdx = index, .position = {0, top - height / 2, 0}});
    top -= height;
  }
  reuseView->Initialize(cells);
}
