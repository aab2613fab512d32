#include "app/lobby/EnterMatch.h"

#include "app/global/Global.h"
#include "app/scenes/ControllerManager.h"
#include "match/tutorial/TutorialRule.h"
#include "model/match/GameManager.h"

void ChangeToMatch() {
  ControllerManager::Instance()->ChangeState(GameState::InGame);
  Global::Instance()->PlayMatchBgm();
}

void EnterTutorial() {
  TutorialRule::TutorialDataSetting();
  ChangeToMatch();
}

void EnterPracticeMatch() {
  GameManager::Instance()->GameMode = GameMode::Single;
  Global::Instance()->TestSingleTeamSetting();
  ChangeToMatch();
}
