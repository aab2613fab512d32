#include "match/opening/OpeningInGameMenu.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/scene/Clock.h"
#include "match/Match.h"
#include "match/field/Ball.h"
#include "match/opening/OpeningRule.h"
#include "match/tutorial/TutorialVideoPop.h"
#include "model/match/GameManager.h"

namespace {

void ShowHowTo(TutorialVideoPop::E_VIDEO_TYPE film) {
  AudioManager::Instance()->PlayUINormalClk();
  Open<TutorialVideoPop>()->SetVideoPop(film, false);
}

}  // namespace

SCREEN(OpeningInGameMenu, Screen,
  WIDGETS(btn_Batting, btn_Pitching)
  EVENTS(OnClickBatting, OnClickPitching, OnClickContinue, OnClickExit))
SCREEN_PATH(OpeningInGameMenu, "UI/Prefabs/InGame/OpeningMenuPopUpUI")

void OpeningInGameMenu::Init() {
  Clock::Current().timeScale = 0;
  btn_Batting->SetActive(Game().IsMyAttack());
  btn_Pitching->SetActive(!Game().IsMyAttack());
}

void OpeningInGameMenu::OnDestroy() { Clock::Current().timeScale = 1; }

void OpeningInGameMenu::OnClickBatting() { ShowHowTo(TutorialVideoPop::E_VIDEO_TYPE::HITTING); }
void OpeningInGameMenu::OnClickPitching() { ShowHowTo(TutorialVideoPop::E_VIDEO_TYPE::PITCHING); }

void OpeningInGameMenu::OnClickContinue() {
  AudioManager::Instance()->PlayUINormalClk();
  object->Destroy();
}

void OpeningInGameMenu::OnClickExit() {
  AudioManager::Instance()->PlayUINormalClk();
  BallInPlay().HideBall();
  OpeningRule::ReturnToCamp();
  object->Destroy();
}
