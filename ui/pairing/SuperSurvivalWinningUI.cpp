/*
 * Shows the event's streak count under one of two objects, chosen by whether the record says the
 * streak is broken.
 */
#include "ui/pairing/SuperSurvivalWinningUI.h"

#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "model/progress/SuperSurvivalData.h"

SCREEN(SuperSurvivalWinningUI, Screen, WIDGETS(On, Off, WinOn, WinOff) OPTIONAL(BreakingAni))

void SuperSurvivalWinningUI::Setting() {
  const Zez::SuperSurvivalInfo& info = *UserData::Instance()->superSurvivalData->Info;
  object->Show();
  On->SetActive(!info.WinningBreak);
  Off->SetActive(info.WinningBreak);
  WinOn->text = WinOff->text = std::to_string(info.CurrentContinuousWin);
  // The animator is optional, so it may be null here.
  if (BreakingAni) BreakingAni->SetEnabled(info.WinningBreak);
}
