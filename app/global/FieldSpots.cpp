/*
 * Turns the angles and distances of a shift table into points on the field, with one function for
 * both kinds of table.
 */
#include "app/global/FieldSpots.h"

#include "core/common/Maths.h"
#include "tables/match/ShiftPositionTables.h"

namespace {

// Angles are in degrees, from the x axis towards z, and the height is 0. Angle 90 at distance 18
// gives (0, 0, 18).
Vec3 OnField(float angle, float distance) { return {Common::Cos(angle) * distance, 0, Common::Sin(angle) * distance}; }

// Works for any table type with these field names, so a renamed field must change in both.
Vec3 SpotOf(DefencePosition def, const auto& t) {
  using enum DefencePosition;
  switch (def) {
    // Pitcher and catcher stand still in every shift; the catcher's point is 2 behind the origin,
    // at z = -2.
    case P: return OnField(90, 18);
    case C: return OnField(270, 2);
    case B1: return OnField(t.DefencePosition1BAngle, t.DefencePosition1BDistance);
    case B2: return OnField(t.DefencePosition2BAngle, t.DefencePosition2BDistance);
    case B3: return OnField(t.DefencePosition3BAngle, t.DefencePosition3BDistance);
    case SS: return OnField(t.DefencePositionSsAngle, t.DefencePositionSsDistance);
    case LF: return OnField(t.DefencePositionLfAngle, t.DefencePositionLfDistance);
    case CF: return OnField(t.DefencePositionCfAngle, t.DefencePositionCfDistance);
    case RF: return OnField(t.DefencePositionRfAngle, t.DefencePositionRfDistance);
    default: return {};
  }
}

}  // namespace

Vec3 FieldSpots::GetFormationPos(DefencePosition def, const QuintaroTable::ShiftStadium& t) { return SpotOf(def, t); }
Vec3 FieldSpots::GetFormationPos(DefencePosition def, const QuintaroTable::ShiftPosition& t) { return SpotOf(def, t); }
