/*
 * Binds cells only to the entries that meet the view, and passes them on to others as it scrolls.
 * Initialize turns the entries into items with a measured footprint, fills the pools on its first
 * run, sizes the scrolled area and binds the first cells. Drags and springs then set
 * isScrollMoving, and while it is set each late frame releases and binds again. An item without a
 * cell is one that is out of view, and both passes go by that.
 */
#include "core/widgets/scroll/ReuseScrollView.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"
#include "engine/widgets/Widget.h"

namespace CustomReuseScroll {
namespace {

using E_TYPE = ReuseBaseData::E_TYPE;

std::optional<Rect> FootprintOf(const SceneObject& cell) {
  // A touch area wins over a widget. Having neither is an error for a pooled cell, but not for a
  // fixed one.
  if (Ref<TouchArea> area = cell.Get<TouchArea>()) return area->Bounds();
  if (Ref<Widget> widget = cell.Get<Widget>()) return widget->Bounds();
  return {};
}

// Edges that touch count.
bool Meet(const Rect& a, const Rect& b) {
  return a.max.x >= b.min.x && a.min.x <= b.max.x && a.max.y >= b.min.y && a.min.y <= b.max.y;
}

Vec2 Whole(Vec2 size) { return {std::trunc(size.x), std::trunc(size.y)}; }

}  // namespace

SCREEN(ReuseScrollView, Screen, WIDGETS(scrollView, areaBox, poolDataList) OPTIONAL(fixedDataList))

void ReusePoolData::Fill(Layout& layout) {
  OPTIONAL(poolObj)
  SETTINGS(minCnt)
}

void ReuseScrollView::Initialize(const std::vector<ReuseBaseData>& reuseDataList) {
  if (!object) return;
  BuildItems(reuseDataList);
  // Done once, as a second pass would add the listeners twice.
  if (!eventRegist) {
    eventRegist = true;
    Prepare();
  }
  // BuildItems has dropped the old entries with their hold on the cells, so the pools take all
  // cells back here in one go.
  for (ReusePoolData& pool : poolDataList) pool.itemPool.AllInActivePool();

  // The area box and the visibility test both use this size, so it is read before them.
  panelSize = scrollView->GetPanel()->ViewSize();
  SizeAreaBox();
  for (const ReuseItem& item : fixedItems) fixedDataList[item.entry.poolIdx]->position = item.entry.position;
  scrollView->ResetPosition();
  UpdateList(true);
  // Taken after the reset, because MoveScrollFromIdx reckons its target from the unscrolled place.
  originalPos = object->position;
}

void ReuseScrollView::Prepare() {
  scrollView->dragStarted.Add({this, &ReuseScrollView::ScrollDragStart});
  scrollView->stopped.Add({this, &ReuseScrollView::ScrollMoveEnd});
  for (ReusePoolData& pool : poolDataList) {
    if (pool.poolObj) pool.itemPool.AddPool(pool.poolObj, pool.minCnt, object);
  }
}

// The links may hold what the screen holds. The pools stay, for an answer that comes after the screen has closed.
void ReuseScrollView::Release() {
  for (ReusePoolData& pool : poolDataList) pool.dataGetter = {};
}

// False at the first pool that is faulty.
bool ReuseScrollView::MeasureCells() {
  for (ReusePoolData& pool : poolDataList) {
    if (pool.footprint) continue;
    if (!pool.poolObj) {
      Log::Error("poolObject is Null");
      return false;
    }
    // A template is measured on a hidden copy, which is gone again before the list is filled.
    Ref<SceneObject> sample = MakeHidden(pool.poolObj, object);
    pool.footprint = FootprintOf(*sample);
    sample->DestroyNow();
    if (!pool.footprint) {
      Log::Error("BoxCollider Setting Needs(" + pool.poolObj->name + ")");
      return false;
    }
  }
  return true;
}

void ReuseScrollView::BuildItems(const std::vector<ReuseBaseData>& entries) {
  reuseItems.clear();
  fixedItems.clear();
  if (!MeasureCells()) return;
  for (const ReuseBaseData& entry : entries) {
    if (entry.type == E_TYPE::POOL) {
      reuseItems.push_back({entry, *poolDataList.at(entry.poolIdx).footprint});
    } else if (entry.type == E_TYPE::FIXED) {
      fixedItems.push_back({entry, FootprintOf(*fixedDataList.at(entry.poolIdx)).value_or(Rect())});
    }
  }
}

// It starts at the view's top or left edge.
void ReuseScrollView::SizeAreaBox() {
  // Starting from the view itself keeps the box about that large when there are few entries.
  Rect all = Rect::Around({}, panelSize);
  for (const std::vector<ReuseItem>* items : {&reuseItems, &fixedItems}) {
    for (const ReuseItem& item : *items) {
      Vec2 at = item.entry.position.XY();
      all = all.Including(at + item.rect.min).Including(at + item.rect.max);
    }
  }
  if (scrollView->moves == Axes::Vertical) {
    areaBox->size = Whole({panelSize.x, all.Size().y});
    // A view 600 high with 2000 of content puts the box at 300 - 1000 = -700, so its top edge lies
    // at 300, the top of the view.
    areaBox->object->position = {0, panelSize.y / 2 - Whole(areaBox->size / 2).y, 0};
  } else if (scrollView->moves == Axes::Horizontal) {
    areaBox->size = Whole({all.Size().x, panelSize.y});
    areaBox->object->position = {Whole(areaBox->size / 2).x - panelSize.x / 2, 0, 0};
  }
}

// Late, when drags, glides and springs have moved the view.
void ReuseScrollView::OnLateFrame() {
  if (isScrollMoving) UpdateList(true);
}

void ReuseScrollView::ScrollMoveEnd() {
  // Once the flag is off no late frame updates the cells, so the final position is handled first.
  UpdateList(true);
  isScrollMoving = false;
}

void ReuseScrollView::UpdateList(bool moved) {
  if (!object) return;
  if (moved) return ReleaseAndBind();
  for (const ReuseItem& item : reuseItems) {
    if (item.cell) Tell(item);
  }
}

// In this order, so that the cells which have left serve those that come.
void ReuseScrollView::ReleaseAndBind() {
  // The centre moves with the scrolling, which gives the window in the entries' own coordinates.
  const Rect panelArea = Rect::Around(scrollView->GetPanel()->View().Centre(), panelSize);
  auto isVisible = [&](const ReuseItem& item) {
    return Meet(Rect::Around(item.entry.position.XY(), item.rect.Size()), panelArea);
  };
  for (ReuseItem& item : reuseItems) {
    if (!item.cell || isVisible(item)) continue;
    // The exchange empties the item's cell, so that the item can be bound again when it returns.
    poolDataList[item.entry.poolIdx].itemPool.InActivePool(std::exchange(item.cell, {}));
  }
  for (ReuseItem& item : reuseItems) {
    if (item.cell || !isVisible(item)) continue;
    item.cell = poolDataList[item.entry.poolIdx].itemPool.ActivatePool();
    item.cell->object->position = item.entry.position;
    item.cell->object->scale = Vec3::One;
    Tell(item);
  }
}

void ReuseScrollView::Tell(const ReuseItem& item) {
  item.cell->UpdateItem(item.entry.itemIdx, poolDataList[item.entry.poolIdx].dataGetter);
}

// The last of them; a fixed one before a pooled one.
const ReuseScrollView::ReuseItem* ReuseScrollView::FindItem(int itemIdx) const {
  const ReuseItem* found = nullptr;
  for (const std::vector<ReuseItem>* items : {&reuseItems, &fixedItems}) {
    for (const ReuseItem& item : *items) {
      if (item.entry.itemIdx == itemIdx) found = &item;
    }
  }
  return found;
}

void ReuseScrollView::MoveScrollFromIdx(int itemIdx, bool smoothMove) {
  const ReuseItem* item = FindItem(itemIdx);
  if (!item || !object) return;
  Vec3 middle = item->entry.position, box = areaBox->object->position;
  // How far the middle may go from the box's centre. A view of 600 and a box of 2000 at -700 give
  // 1000 - 300 = 700, so the middle stays between -1400 and 0 and the view does not pass the ends.
  Vec2 reach = Whole(areaBox->size / 2) - panelSize / 2;
  // Only along its own axis: an item in a side column would push the list out of its view.
  if (scrollView->moves == Axes::Vertical) middle = {0, Clamp(middle.y, box.y - reach.y, box.y + reach.y), 0};
  if (scrollView->moves == Axes::Horizontal) middle = {Clamp(middle.x, box.x - reach.x, box.x + reach.x), 0, 0};

  Ref<Spring> spring = Spring::Begin(object, originalPos - middle, smoothMove ? Spring::Gentle : Spring::AtOnce);
  spring->finished = {this, &ReuseScrollView::ScrollMoveEnd};
  // A spring is not a drag, so the flag is set here for cells to be bound on the way.
  isScrollMoving = true;
}

}  // namespace CustomReuseScroll
