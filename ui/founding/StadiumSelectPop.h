// The choice of a home stadium. It sends nothing: its opener hears the choice.
#pragma once

#include <vector>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Grid;
class ScrollView;
class StadiumListUI;
class Template;

namespace QuintaroTable {
struct StadiumBasic;
}

class StadiumSelectPop : public Screen {
 public:
  // An `idx` is a place in the set of home stadiums, from 0.
  static Row<QuintaroTable::StadiumBasic> StadiumAt(int idx);

  void SetPop(int idx, Action<int> select);
  // After SetPop: every stadium shows the distances to its fence.
  void DetailInfoSet();

 private:
  void Fill(Layout& layout) override;

  void SelectStadium(int idx);
  void ApplyClk();

  Ref<ScrollView> scrollView;
  Ref<Grid> listParentGrid;
  Ref<Template> listItem;

  std::vector<Ref<StadiumListUI>> stadiumListUI;
  int stadiumIdx = 0;
  Held<int> selectCall{this};
};
