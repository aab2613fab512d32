/*
 * Fills a row of icons from the fielding team's equipped formations and carries a tapped icon's id
 * to the change of formation. Each icon keeps its id and a callback, through which the tap reaches
 * SendChangeFormation. ChangeFormation stores the id in the team, then has the fielders, this row
 * and the score panel follow.
 */
#include "match/hud/shifts/InGameShiftUI.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/Match.h"
#include "match/control/ITcpClient.h"
#include "match/fielding/Fielder.h"
#include "match/hud/UIInGame.h"
#include "match/hud/score/GameInfo.h"
#include "model/team/BattleTeamData.h"
#include "model/team/UserShiftData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/ShiftTables.h"

SCREEN(InGameShiftIconUI, Screen, WIDGETS(formationName, On, Off) EVENTS(OnClickShift))
SCREEN(InGameShiftUI, Screen, WIDGETS(shiftList))

void InGameShiftIconUI::Setting(int id, Action<int> onChosen) {
  shiftBasicId = id;
  callback = std::move(onChosen);
  const auto shift = Tables().shiftBasicTable[id];
  formationName->text = TextOf(shift->ShiftNameId);
  On->image = Off->image = std::string(shift->ShiftIcon);
  object->Show();
}

void InGameShiftIconUI::Select(bool isSelected) {
  On->object->SetActive(isSelected);
  Off->object->SetActive(!isSelected);
}

void InGameShiftUI::Show(bool show) {
  object->SetActive(show && Game().IsMyDefence() && Game().GameMode != GameMode::Opening);
}

void InGameShiftUI::Setting() {
  if (!Game().IsMyDefence()) return;
  const BattleTeamData& team = *Game().GetDefenceTeam();
  auto icon = shiftList.begin();
  for (const auto& [id, shift] : team.equipShiftList) {
    // An entry with an id below 1 is passed over without using up an icon, and entries beyond the
    // last icon are left out. Ids of 1, 0 and 4 fill the first two icons with 1 and 4.
    if (shift->basicId < 1 || icon == shiftList.end()) continue;
    (*icon)->Setting(shift->basicId, {this, &InGameShiftUI::SendChangeFormation});
    (*icon++)->Select(shift->basicId == team.currentShiftBasicId);
  }
}

void InGameShiftUI::SendChangeFormation(int id) {
  if (IsRealTime()) {
    Battle().SendChangeShift(id);
  } else {
    ChangeFormation(id);
  }
}

void InGameShiftUI::ChangeFormation(int id) {
  BattleTeamData& team = *Game().GetDefenceTeam();
  // Picking the formation already in force ends here, so the fielders are not placed again.
  if (id == team.currentShiftBasicId) return;
  // Setting marks the icon whose id equals the team's current one, so the team must take the new
  // formation before the row is filled.
  team.SetShift(id);
  Fielders().TakeFormation();
  Setting();
  Hud().score->ChangeShift();
  Hud().score->SetCurrentShift(id);
}
