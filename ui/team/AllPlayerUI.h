// The tab of the team's page with every card there is, owned or not, in groups.
#pragma once

#include <vector>

#include "core/widgets/scroll/ReuseData.h"
#include "engine/scene/Screen.h"

class CustomToggleTap;
class Label;
class Sprite;
class UserPlayerData;

namespace CustomReuseScroll {
class ReuseScrollView;
}

class AllPlayerUI : public Screen {
 private:
  enum class E_SORT { CLASS, POSITION, RARITY, OVR };  // In the order of the tabs.
  enum class E_ORDER { ASC, DESC };

  // Neighbours in the list that have one title.
  struct Group {
    int key, count;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { DataUpdateUI(); }

  // With `forceUpdate` the list begins at its top again.
  void UpdateUI(bool forceUpdate);
  void DataUpdateUI() { UpdateUI(false); }
  void OrderButtonSet();
  void SetSortedData();
  std::vector<int> SortKeysOf(const UserPlayerData& card) const;
  int GroupKeyOf(const UserPlayerData& card) const;
  std::string GetCategoryName(int group) const;
  std::vector<CustomReuseScroll::ReuseBaseData> GetReuseItemList() const;

  void TapSort(int sort);
  void OrderTapClk();
  void PlayerCardClk(int index);

  Ref<CustomToggleTap> sortingToggle;
  Ref<Label> lb_Order;
  Ref<Sprite> sp_Order;
  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  float firstTitle = 0;      // The height of the first title.
  Vec2 firstCard, cardStep;  // The first one from its group's title, and each from its neighbours.
  float nextTitle = 0;       // From the last card of the group before.

  E_SORT sortType = E_SORT::CLASS;
  E_ORDER orderType = E_ORDER::ASC;
  std::vector<Ref<UserPlayerData>> sortedPlayers;
  std::vector<Group> groups;
};
