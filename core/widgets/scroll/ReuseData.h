// The entries of a ReuseScrollView: which cell shows which item where, and grids of them.
#pragma once

#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

namespace CustomReuseScroll {

struct ReuseBaseData {
  ENUM_IN_CLASS(E_TYPE, int32_t, POOL, FIXED, MAX)

  E_TYPE type = E_TYPE::POOL;
  int poolIdx = 0;  // In the list's poolDataList, or for a FIXED one in its fixedDataList.
  int itemIdx = 0;  // In the screen's data.
  Vec3 position;    // From the middle of the view when it is not scrolled.
};

// `count` entries for the items from `itemIdx` on, `row` of them to a line. `gab` is the step between neighbours.
class ReuseDataGropBase {
 public:
  virtual ~ReuseDataGropBase() = default;

  void Init(Vec2 start, Vec2 gab, int row, int count, int itemIdx = 0, int poolindex = 0);
  const std::vector<ReuseBaseData>& GetReuseDataList() const { return datas; }
  // Of the last entry, else the start: what comes next is placed from there.
  Vec3 EndItemPos() const { return datas.empty() ? ToVec3(startPos) : datas.back().position; }

 protected:
  virtual Vec2 GetPosition(int index) const = 0;
  Vec2 PositionAt(int across, int down) const;

  int rowCnt = 1;

 private:
  Vec2 startPos, gabPos;
  std::vector<ReuseBaseData> datas;
};

// Its lines are rows; gab.y is negative for a list that goes down.
class ReuseDataGropVertical final : public ReuseDataGropBase {
 public:
  ReuseDataGropVertical(Vec2 start, Vec2 gab, int row, int count, int itemIdx = 0, int poolindex = 0) {
    Init(start, gab, row, count, itemIdx, poolindex);
  }

 private:
  Vec2 GetPosition(int index) const override { return PositionAt(index % rowCnt, index / rowCnt); }
};

// Its lines are columns.
class ReuseDataGropHorizontal final : public ReuseDataGropBase {
 public:
  ReuseDataGropHorizontal(Vec2 start, Vec2 gab, int row, int count, int itemIdx = 0, int poolindex = 0) {
    Init(start, gab, row, count, itemIdx, poolindex);
  }

 private:
  Vec2 GetPosition(int index) const override { return PositionAt(index / rowCnt, index % rowCnt); }
};

}  // namespace CustomReuseScroll
