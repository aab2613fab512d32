/*
 * Shows the saved way of batting as a tab, and saves the selected one on OK.
 */
#include "ui/options/BattingSetPopup.h"

#include "core/settings/SaveData.h"
#include "core/widgets/CustomToggleTap.h"

SCREEN(BattingSetPopup, Screen, WIDGETS(modeTap) EVENTS(OkClk))
SCREEN_PATH(BattingSetPopup, "UI/Prefabs/options/BattingSetUpPopUI")

void BattingSetPopup::SetPop(Action<> call) {
  chosen = std::move(call);
  modeTap->Init();
  modeTap->SetTap(+SaveData::Instance()->Operation());
}

void BattingSetPopup::OkClk() {
  SaveData::Instance()->SetOperation(E_OPERATIONTYPE(modeTap->GetCurrentIdx()));
  // Runs after the save, so that the caller reads the new choice.
  chosen();
  object->Destroy();
}
