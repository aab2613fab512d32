/*
 * Offers two ways on, the lobby's Crestmark page or the list of opening missions, and closes once
 * one is taken.
 */
#include "ui/opening/TrainingCenterGoPopup.h"

#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "ui/opening/OpeningMissionPopupUI.h"

SCREEN(TrainingCenterGoPopup, Screen, EVENTS(OnClickCrestmark, OnClickTrainingCenter))
SCREEN_PATH(TrainingCenterGoPopup, "UI/Prefabs/LobbyUI/OpeningMission/TrainingCenterPopupUI")

void TrainingCenterGoPopup::OnClickCrestmark() {
  AudioManager::Instance()->PlayUINormalClk();
  // With a video due, the page stays and this popup remains open.
  if (Common::ShowPowerVideoIfDue()) return;
  LobbyController::Instance()->ChangePage(LobbyController::Page::Crestmark);
  object->Destroy();
}

void TrainingCenterGoPopup::OnClickTrainingCenter() {
  AudioManager::Instance()->PlayUINormalClk();
  // Setting() has to be called here, because the list's OnStart() fills no rows.
  Open<OpeningMissionPopupUI>()->Setting();
  object->Destroy();
}
