#include "ui/ranking/RankListUI.h"

#include "core/widgets/scroll/ReuseScrollView.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "ui/ranking/PlayerRankListUI.h"

using namespace CustomReuseScroll;

SCREEN(MyLeagueCategory, ReuseScrollItem, WIDGETS(categoryObjs))
SCREEN(RankListUI, Screen,
  WIDGETS(reuseView)
  OPTIONAL(myRank)
  SETTINGS(firstRow, rowStep, categoryStep))

void MyLeagueCategory::UpdateItem(int idx, const Ref<ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  for (int i = 0; i < std::ssize(categoryObjs); ++i) categoryObjs[i]->SetActive(i == +Data<E_CATEGORY>());
}

void RankListUI::OnCreate() {
  auto lineAt = [this](int index) { return lines.at(index); };
  auto categoryAt = [this](int index) { return categories.at(index); };
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<RankLine>>(lineAt));
  reuseView->SetReuseDataGetter(1, New<ScrollItemLinkData<MyLeagueCategory::E_CATEGORY>>(categoryAt));
}

// The line of promotion follows the last who rises; that of relegation precedes the first who falls.
void RankListUI::UpdateUI(const ZezGame::MyLeagueRankGetRes& league) {
  SetMyRank(league.MyRank ? std::optional(RankLine::Of(*league.MyRank)) : std::nullopt);
  for (const auto& player : league.TopRanks) {
    if (player->Rank == league.DemoteRank) AddCategory(MyLeagueCategory::E_CATEGORY::DEGRADE);
    Add(*player);
    if (player->Rank == league.PromoteRank) AddCategory(MyLeagueCategory::E_CATEGORY::PROMOTION);
  }
  SetScrollItems();
}

// Those around the player are only added where the top does not reach.
void RankListUI::UpdateUI(const ZezGame::GlobalRankGetRes& world, const Ref<Zez::GlobalRankInfo>& own) {
  SetMyRank(own ? std::optional(RankLine::Of(*own)) : std::nullopt);
  for (const auto& player : world.TopRanks) Add(*player);
  const int top = world.TopRanks.Count();
  int first = -1;
  for (const auto& player : world.MyRanks) first = first < 0 ? player->Rank : std::min(first, player->Rank);
  if (first > top) AddCategory(MyLeagueCategory::E_CATEGORY::SKIP);
  for (const auto& player : world.MyRanks) {
    if (player->Rank > top) Add(*player);
  }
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

void RankListUI::SetMyRank(const std::optional<RankLine>& own) {
  entries.clear();
  lines.clear();
  categories.clear();
  if (!myRank) return;
  myRank->object->SetActive(own.has_value());
  if (own) myRank->SetInfo(*own, true);
}

template <class Entry>
void RankListUI::Add(const Entry& entry) {
  entries.push_back({0, int(lines.size())});
  lines.push_back(RankLine::Of(entry));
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
    cells.push_back({.poolIdx = pool, .itemIdx = index, .position = {0, top - height / 2, 0}});
    top -= height;
  }
  reuseView->Initialize(cells);
}
