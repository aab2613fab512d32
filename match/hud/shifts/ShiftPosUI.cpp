/*
 * Places marks on a drawn field from a table of angles and distances, which depend on the
 * formation and on the user's home stadium. Setting places two sets, one for the standard
 * formation and one for the chosen one, so that they can be compared. The name and either set may
 * be absent from the layout. A tap hands the formation's id to the callback, if one was given.
 */
#include "match/hud/shifts/ShiftPosUI.h"

#include "engine/base/Numbers.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/ShiftPositionTables.h"
#include "tables/match/ShiftTables.h"

namespace {

constexpr int StandardFormation = 1;

}  // namespace

SCREEN(ShiftPosUI, Screen,
  OPTIONAL(formationName, fielders, usualSpots)
  SETTINGS(metre)
  EVENTS(OnClickShift))

void ShiftPosUI::Setting(int id, Action<int> onChosen) {
  shiftBasicId = id;
  callback = std::move(onChosen);
  if (formationName) formationName->text = TextOf(Tables().shiftBasicTable[id]->ShiftNameId);
  Place(usualSpots, StandardFormation);
  Place(fielders, id);
}

void ShiftPosUI::Place(const std::vector<Ref<SceneObject>>& marks, int formation) const {
  if (marks.empty()) return;
  const auto at = Tables().shiftStadiumTable.Get(formation, UserData::Instance()->HomeBasicStadiumID);
  // Marks are paired with these spots by index, so the order must stay as it is, and a list may
  // hold at most seven marks.
  const Vec2 spots[] = {{at->DefencePosition1BAngle, at->DefencePosition1BDistance},
                        {at->DefencePosition2BAngle, at->DefencePosition2BDistance},
                        {at->DefencePosition3BAngle, at->DefencePosition3BDistance},
                        {at->DefencePositionSsAngle, at->DefencePositionSsDistance},
                        {at->DefencePositionLfAngle, at->DefencePositionLfDistance},
                        {at->DefencePositionCfAngle, at->DefencePositionCfDistance},
                        {at->DefencePositionRfAngle, at->DefencePositionRfDistance}};
  for (int i = 0; i < std::ssize(marks); ++i) {
    // The angle is measured from the x axis in degrees. With metre at 2, an angle of 90 and a
    // distance of 30 put the mark at x 0 and y 60.
    const float angle = spots[i].x * DegreesToRadians, distance = spots[i].y * metre;
    marks[i]->position = {Cos(angle) * distance, Sin(angle) * distance, 0};
  }
}

void ShiftPosUI::OnClickShift() {
  if (callback) callback(shiftBasicId);
}
