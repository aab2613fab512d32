// A list of any length with only as many cells as can be seen. It sits on the object of its scroll view.
#pragma once

#include <optional>
#include <vector>

#include "core/pools/JPoolGeneric.h"
#include "core/widgets/scroll/ReuseData.h"
#include "core/widgets/scroll/ReuseScrollItem.h"

class ScrollView;
class Widget;

namespace CustomReuseScroll {

// One kind of cell. Its root is a ReuseScrollItem with a touch area or a widget, which says how much room it takes.
struct ReusePoolData {
  void Fill(Layout& layout);

  Ref<Template> poolObj;
  int minCnt = 0;  // Made in advance.
  JPoolGeneric<ReuseScrollItem> itemPool;
  Ref<ScrollItemLink> dataGetter;
  std::optional<Rect> footprint;  // Measured once.
};

class ReuseScrollView : public Screen {
 public:
  // First, for each kind of cell.
  void SetReuseDataGetter(int poolIdx, Ref<ScrollItemLink> link) { poolDataList.at(poolIdx).dataGetter = link; }
  // Shows these entries from their beginning, in the place of any before.
  void Initialize(const std::vector<ReuseBaseData>& reuseDataList);
  // False: the data have changed, and the cells read them again. True: the view has moved.
  void UpdateList(bool moved);
  // Brings an item to the middle, as far as the ends allow. An unknown one changes nothing.
  void MoveScrollFromIdx(int itemIdx, bool smoothMove);
  void ClearReuseData() { reuseItems.clear(); }  // Their cells stay as they are.

  Ref<ScrollView> scrollView;
  std::vector<ReusePoolData> poolDataList;
  std::vector<Ref<SceneObject>> fixedDataList;  // Headers and the like: children that are only moved to their entries.

 private:
  struct ReuseItem {
    ReuseBaseData entry;
    Rect rect;                  // Around the cell's origin.
    Ref<ReuseScrollItem> cell;  // While it can be seen.
  };

  void Fill(Layout& layout) override;
  void OnLateFrame() override;
  void Release() override;

  void Prepare();
  bool MeasureCells();
  void BuildItems(const std::vector<ReuseBaseData>& entries);
  void SizeAreaBox();
  void ReleaseAndBind();
  void Tell(const ReuseItem& item);
  const ReuseItem* FindItem(int itemIdx) const;
  void ScrollDragStart() { isScrollMoving = true; }
  void ScrollMoveEnd();

  Ref<Widget> areaBox;  // Unseen, and as large as all entries, so that the view can scroll so far.
  std::vector<ReuseItem> reuseItems, fixedItems;
  Vec2 panelSize;
  Vec3 originalPos;
  bool eventRegist = false;
  bool isScrollMoving = false;
};

}  // namespace CustomReuseScroll
