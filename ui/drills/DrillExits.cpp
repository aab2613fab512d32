/*
 * Passes the buttons of these popups on to Drills, and stops the game's clock while the pause is
 * open.
 */
#include "ui/drills/DrillExits.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/scene/Clock.h"
#include "ui/drills/Drills.h"

SCREEN(DrillExits, Screen, EVENTS(OnClickRetry, OnClickExit))
KNOWN_TO_LAYOUTS(SituationGiveup)
KNOWN_TO_LAYOUTS(SituationTrainingFail)
SCREEN_PATH(SituationGiveup, "UI/Prefabs/drills/SituationGiveUpPopupUI")
SCREEN_PATH(SituationTrainingFail, "UI/Prefabs/drills/SituationTrainingFailPopupUI")

void DrillExits::OnClickRetry() { Drills::PlayAgain(); }

void DrillExits::OnClickExit() {
  AudioManager::Instance()->PlayUINormalClk();
  // The way to the lobby starts at normal speed, without waiting for the pause's OnDestroy.
  Clock::Current().timeScale = 1;
  Drills::Leave();
}

void SituationGiveup::OnCreate() { Clock::Current().timeScale = 0; }
void SituationGiveup::OnDestroy() { Clock::Current().timeScale = 1; }
