/*
 * Shows the fielding side's current formation by name and plays the animator state that its table
 * row names. The animation's end event hides the banner. The same handler runs when the screen is
 * shown, so the banner stays out of sight until Setting brings it up.
 */
#include "match/hud/shifts/InGameShiftChange.h"

#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/ShiftTables.h"

SCREEN(InGameShiftChange, Screen, WIDGETS(obj, shiftName, icon) EVENTS(AniEnd))

void InGameShiftChange::Setting() {
  const auto shift = Tables().shiftBasicTable[Game().GetDefenceTeam()->currentShiftBasicId];
  obj->object->Show();
  shiftName->text = TextOf(shift->ShiftNameId);
  icon->Set();
  obj->Play(std::string(shift->ShiftIcon));
  PlayEffect("Effect_InGame_Shift");
}

void InGameShiftChange::AniEnd() { obj->object->Hide(); }
