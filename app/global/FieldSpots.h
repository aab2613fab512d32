// Where a defensive shift sends each fielder.
#pragma once

#include "tables/CardEnums.h"

namespace QuintaroTable {
struct ShiftPosition;
struct ShiftStadium;
}  // namespace QuintaroTable

struct FieldSpots {
  static Vec3 GetFormationPos(DefencePosition def, const QuintaroTable::ShiftStadium& t);
  static Vec3 GetFormationPos(DefencePosition def, const QuintaroTable::ShiftPosition& t);
};
