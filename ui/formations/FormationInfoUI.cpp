/*
 * Fills a panel with one formation and shows exactly one of three buttons, chosen by the type. The
 * caller's action is stored for ActionClk, so each SetInfo also replaces what the button does.
 */
#include "ui/formations/FormationInfoUI.h"

#include "engine/widgets/Label.h"
#include "match/hud/shifts/ShiftPosUI.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/ShiftTables.h"

SCREEN(FormationInfoUI, Screen,
  WIDGETS(btn_Close, btn_Use, btn_Using, btn_Change, lb_Name, lb_Desc, shiftPosUI)
  EVENTS(ActionClk, CloseClk))

void FormationInfoUI::SetInfo(int shiftBasicID, E_UITYPE type, Action<> callback) {
  clkCall = std::move(callback);
  btn_Use->SetActive(type == E_UITYPE::CENTER);
  btn_Change->SetActive(type == E_UITYPE::RIGHT);
  btn_Using->SetActive(type == E_UITYPE::LEFT);

  const auto shift = Tables().shiftBasicTable[shiftBasicID];
  // Going back to the list and tapping the same formation again leaves the picture as it is.
  if (currentFormation != shiftBasicID) {
    currentFormation = shiftBasicID;
    shiftPosUI->Setting(shiftBasicID);
  }
  lb_Desc->text = TextOf(shift->ShiftDescId);
  lb_Name->text = TextOf(shift->ShiftNameId);
}

void FormationInfoUI::SetCloseBtn(Action<> callback) {
  // The test has to come before the move, which may leave the callback empty.
  btn_Close->SetActive(bool(callback));
  closeCall = std::move(callback);
}
