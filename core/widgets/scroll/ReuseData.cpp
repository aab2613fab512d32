/*
 * Lays out runs of list entries as a grid and numbers their items in order.
 */
#include "core/widgets/scroll/ReuseData.h"

#include "engine/base/Failure.h"

namespace CustomReuseScroll {

// The derived constructors call this, because the base's own could not reach their GetPosition.
// Calling it again appends.
void ReuseDataGropBase::Init(Vec2 start, Vec2 gab, int row, int count, int itemIdx, int poolindex) {
  if (row < 1) Fail("A line of a list needs at least one cell");
  startPos = start;
  gabPos = gab;
  rowCnt = row;
  for (int i = 0; i < count; ++i) {
    datas.push_back({ReuseBaseData::E_TYPE::POOL, poolindex, itemIdx + i, ToVec3(GetPosition(i))});
  }
}

Vec2 ReuseDataGropBase::PositionAt(int across, int down) const {
  return startPos + gabPos * Vec2{static_cast<float>(across), static_cast<float>(down)};
}

}  // namespace CustomReuseScroll
