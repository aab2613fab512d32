#include "match/hud/shifts/ShiftPosUI.h"

#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/ShiftTables.h"

SCREEN(ShiftPosUI, Screen, OPTIONAL(formationName) EVENTS(OnClickShift))

void ShiftPosUI::Setting(int id, Action<int> onChosen) {
  shiftBasicId = id;
  callback = std::move(onChosen);
  if (formationName) formationName->text = TextOf(Tables().shiftBasicTable[id]->ShiftNameId);
}

void ShiftPosUI::OnClickShift() {
  if (callback) callback(shiftBasicId);
}
