/*
 * Starts matches in two steps: each way in prepares the rules or teams, then ChangeToMatch
 * switches the state and starts the music. The preparation comes first, so that it is complete
 * when the state changes.
 */
#include "app/lobby/EnterMatch.h"

#include "app/global/Global.h"
#include "app/scenes/ControllerManager.h"
#include "match/control/Feel.h"
#include "match/opening/OpeningRule.h"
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

void EnterOpeningMission(int missionId) {
  OpeningRule::OpeningDataSetting(missionId);
  ChangeToMatch();
  PlayEffect("03_effect_start");
}

void EnterPracticeMatch() {
  GameManager::Instance()->GameMode = GameMode::Single;
  Global::Instance()->TestSingleTeamSetting();
  ChangeToMatch();
}
