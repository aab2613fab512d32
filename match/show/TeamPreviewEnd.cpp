#include "match/show/TeamPreviewEnd.h"

#include "app/global/GameMusic.h"
#include "match/Match.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/show/PlayBall.h"

SCREEN(TeamPreviewEnd, Screen, WIDGETS(defaultLogo, confrontationLogo))

void TeamPreviewEnd::Setting(HomeAway aboutToBat) {
  object->Reshow();
  PlayEffect("Effect_TeamPreviewEnd");
  confrontationLogo->SetActive(Game().IsClubMatch());
  defaultLogo->SetActive(!Game().IsClubMatch());
  Start(Co_Close(aboutToBat));
}

Sequence TeamPreviewEnd::Co_Close(HomeAway aboutToBat) {
  constexpr float CoveringSeconds = 2.3f, LeavingSeconds = 0.2f;
  co_await Seconds(CoveringSeconds);
  if (aboutToBat == HomeAway::Away && Game().GameMode != GameMode::Lesson) {
    DefenceHud().playball->SetPlayBall();
  } else {
    InGame().OnGameStart();
  }
  co_await Seconds(LeavingSeconds);
  if (InGame().m_state != InGameController::State::SimulationView) GameMusic::PlayInGameBgm();
  object->Hide();
}
