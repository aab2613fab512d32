/*
 * Shows the player's formation slots and opens the change popup for a tapped one. The screen
 * redraws when it is shown and, while it is shown, on each shiftUpdate, which FormationChangePop
 * raises after a successful change. A redraw hides the widgets beyond the number of slots that the
 * player has and gives each of the others its formation or the empty state.
 */
#include "ui/formations/ShiftSettingUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "match/hud/shifts/ShiftPosUI.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/ShiftTables.h"
#include "ui/formations/FormationChangePop.h"

SCREEN(ShiftItemUI, Screen,
  WIDGETS(lb_Explane, lb_Name, shiftPosUI)
  OPTIONAL(pluseBtn)
  EVENTS(ShiftItemClk))
SCREEN(ShiftSettingUI, Screen, WIDGETS(equipShift))
SCREEN_PATH(ShiftSettingUI, "UI/Prefabs/formations/ShiftSettingUI")

void ShiftItemUI::Set(int shiftBasicID) {
  const auto shift = Tables().shiftBasicTable[shiftBasicID];
  shiftPosUI->object->Show();
  // UpdateUI goes through all slots even if one has changed; this test spares the others from
  // setting up the same picture again.
  if (currentFormation != shiftBasicID) {
    currentFormation = shiftBasicID;
    shiftPosUI->Setting(shiftBasicID);
  }
  lb_Explane->text = TextOf(shift->ShiftDescId);
  lb_Name->text = TextOf(shift->ShiftNameId);
  if (pluseBtn) pluseBtn->Hide();
}

void ShiftItemUI::SetEmpty() {
  lb_Name->text = "";
  currentFormation = -1;
  shiftPosUI->object->Hide();
  if (pluseBtn) pluseBtn->Show();
}

void ShiftSettingUI::OnCreate() {
  WhileShown(&LobbyController::shiftUpdate, &ShiftSettingUI::UpdateUI);
  for (int slot = 0; slot < std::ssize(equipShift); ++slot) {
    // The slot is captured by value, so each widget reports its own index.
    equipShift[slot]->Init({this, [this, slot] { ShiftItemClk(slot); }});
  }
}

void ShiftSettingUI::UpdateUI() {
  const int slots = std::ssize(UserData::Instance()->equipShiftIds);
  for (int slot = 0; slot < std::ssize(equipShift); ++slot) {
    equipShift[slot]->object->SetActive(slot < slots);
    if (slot < slots) UpdateShiftUI(slot);
  }
}

void ShiftSettingUI::UpdateShiftUI(int slot) {
  const int id = UserData::Instance()->equipShiftIds.at(slot);
  // Ids start at 1; 0 stands for an empty slot here as it does in FormationChangePop::Set.
  if (id < 1) {
    equipShift[slot]->SetEmpty();
  } else {
    equipShift[slot]->Set(id);
  }
}

void ShiftSettingUI::ShiftItemClk(int slot) {
  // A tap on the fixed first slot does nothing, not even a sound.
  if (slot == 0) return;
  AudioManager::Instance()->PlayUINormalClk();
  Open<FormationChangePop>()->Set(slot, UserData::Instance()->equipShiftIds.at(slot));
}
