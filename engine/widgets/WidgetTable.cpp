/*
 * Lays out cells in a grid whose columns and rows are as wide and high as their largest member.
 * Place measures the cells first, then turns the sizes into offsets and moves each child; it also
 * records the size of each child's own widget, which IsOutdated later compares with the present
 * one.
 */
#include "engine/widgets/WidgetTable.h"

#include <algorithm>

#include "engine/scene/Layout.h"
#include "engine/widgets/Widget.h"

namespace {

// Where each of them starts, and last where a further one would.
std::vector<float> Starts(const std::vector<float>& lengths, float gap) {
  // Lengths 10 and 20 with a gap of 5 give 0, 15 and 40. The last has one gap too many, which
  // Place takes off again for the total of 35.
  std::vector<float> starts{0};
  for (float length : lengths) starts.push_back(starts.back() + length + gap);
  return starts;
}

// What lies deeper may move and blink in its place.
Vec2 OwnSize(const Ref<SceneObject>& cell) {
  const Ref<Widget> widget = cell->Get<Widget>();
  return widget ? widget->Size() : Vec2();
}

}  // namespace

COMPONENT("table", WidgetTable, Arrangement, SETTINGS(columns, gap, cellPivot))

bool WidgetTable::IsOutdated() const {
  const auto fits = [](const Ref<SceneObject>& cell, Vec2 size) { return OwnSize(cell) == size; };
  return Arrangement::IsOutdated() || !std::equal(Cells().begin(), Cells().end(), sizes.begin(), fits);
}

void WidgetTable::Place(const std::vector<Ref<SceneObject>>& cells) {
  sizes.clear();
  for (const Ref<SceneObject>& cell : cells) sizes.push_back(OwnSize(cell));
  // More columns than cells would add empty ones, and their gaps would push the table off its
  // pivot.
  size_t perRow = columns > 0 ? std::min<size_t>(columns, cells.size()) : cells.size();
  // Rounds up, so that 7 cells in 3 columns get 3 rows.
  std::vector<float> widths(perRow), heights((cells.size() + perRow - 1) / perRow);
  std::vector<Rect> bounds;
  for (size_t i = 0; i < cells.size(); ++i) {
    Vec2 at = cells[i]->position.XY();
    // A child that shows nothing counts as a point at its own position, so it still gets moved to
    // its cell.
    bounds.push_back(Widget::BoundsBelow(*cells[i], *object).value_or(Rect{at, at}));
    widths[i % perRow] = std::max(widths[i % perRow], bounds[i].Size().x);
    heights[i / perRow] = std::max(heights[i / perRow], bounds[i].Size().y);
  }

  std::vector<float> lefts = Starts(widths, gap.x), tops = Starts(heights, gap.y);
  Vec2 corner = PointOf(RectAbout(pivot, Vec2{lefts.back(), tops.back()} - gap), Pivot::TopLeft);
  for (size_t i = 0; i < cells.size(); ++i) {
    size_t column = i % perRow, row = i / perRow;
    // Rows go downward while y goes up, hence the minus signs.
    Vec2 lowerLeft = corner + Vec2{lefts[column], -tops[row] - heights[row]};
    Rect cell{lowerLeft, lowerLeft + Vec2{widths[column], heights[row]}};
    // Moves by a difference, since a child's position need not be a corner or the middle of its
    // bounds.
    cells[i]->position += ToVec3(PointOf(cell, cellPivot) - PointOf(bounds[i], cellPivot));
  }
}
