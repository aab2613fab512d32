/*
 * Turns each cell's index into steps along and across a line, and lays the whole block about the
 * pivot.
 */
#include "engine/widgets/Grid.h"

#include <algorithm>

#include "engine/scene/Layout.h"

COMPONENT("grid", Grid, Arrangement, SETTINGS(cell, vertical, perLine))

void Grid::Place(const std::vector<Ref<SceneObject>>& cells) {
  int count = static_cast<int>(cells.size()), lineLength = perLine > 0 ? std::min(perLine, count) : count;
  auto offset = [&](int along, int across) {
    return Vec2{static_cast<float>(vertical ? across : along), static_cast<float>(vertical ? along : across)} * cell;
  };
  // Measured between first and last positions: seven cells, three a line, span 2 by 2 steps, or
  // 400 by 400 at the default cell.
  Vec2 first = PointOf(RectAbout(pivot, offset(lineLength - 1, (count - 1) / lineLength)), Pivot::TopLeft);
  for (int i = 0; i < count; ++i) {
    cells[i]->position = ToVec3(first + offset(i % lineLength, i / lineLength) * Vec2{1, -1}, cells[i]->position.z);
  }
}
