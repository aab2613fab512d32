// A ranking: the player's own line, and below it the list, with lines that part it.
#pragma once

#include <optional>
#include <vector>

#include "core/widgets/scroll/ReuseScrollItem.h"
#include "ui/ranking/RankLine.h"

class RankRow;

namespace CustomReuseScroll {
class ReuseScrollView;
}

namespace Zez {
struct ConfrontationInfo;
}

namespace ZezGame {
struct ClubCooperationRankRes;
struct GlobalRankGetRes;
struct MyLeagueRankGetRes;
struct NationalRankGetRes;
struct NationalUserListGetRes;
struct SuperSurvivalRankGetRes;
}  // namespace ZezGame

// What stands between two lines.
class MyLeagueCategory : public CustomReuseScroll::ReuseScrollItem {
 public:
  // The values index categoryObjs, so a new one needs an object at the same place.
  ENUM_IN_CLASS(E_CATEGORY, int32_t, PROMOTION, DEGRADE, SKIP, MAX)

 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  std::vector<Ref<SceneObject>> categoryObjs;
};

class RankListUI : public Screen {
 public:
  void UpdateUI(const ZezGame::MyLeagueRankGetRes& league);
  // A null own hides the player's line, while the list is still filled.
  void UpdateUI(const ZezGame::GlobalRankGetRes& world, const Ref<Zez::GlobalRankInfo>& own);
  void UpdateUI(const ZezGame::NationalRankGetRes& nations);
  void UpdateUI(const ZezGame::NationalUserListGetRes& managers);
  void UpdateUI(const ZezGame::SuperSurvivalRankGetRes& runs);
  // Of clubs. The player's has its own line, ranked or not.
  void UpdateUI(const Zez::ConfrontationInfo& league);
  void UpdateUI(const ZezGame::ClubCooperationRankRes& event);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  // Has to come before the first Add, since it empties what was added.
  void SetMyRank(const std::optional<RankLine>& own);
  template <class Entry>
  void Add(const Entry& entry);
  // Ranks are compared with the number of entries in top, which is taken to hold the places from 1
  // on without gaps.
  template <class Entry>
  void AddRanks(const List<Ref<Entry>>& top, const List<Ref<Entry>>& around);
  template <class Entry>
  void ShowClubs(const List<Ref<Entry>>& top, const List<Ref<Entry>>& around);
  void AddCategory(MyLeagueCategory::E_CATEGORY category);
  void SetScrollItems();

  // Optional in the layout; a list of a country's managers is shown without an own line.
  Ref<RankRow> myRank;
  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  // The upper edge of the first cell, then the heights of a ranking line and of a divider.
  float firstRow = 0, rowStep = 0, categoryStep = 0;

  // A cell in the order of the screen: with pool 0 the index is into lines, with pool 1 into
  // categories.
  struct Entry {
    int pool, index;
  };
  std::vector<Entry> entries;
  // Built from the records by RankLine::Of and held by value, so rows can be drawn after UpdateUI
  // returns.
  std::vector<RankLine> lines;
  std::vector<MyLeagueCategory::E_CATEGORY> categories;
};
