#include "ui/lessons/LessonGameEnd.h"

#include "app/lobby/LobbyController.h"
#include "app/scenes/ControllerManager.h"
#include "match/lesson/ScoreboardUI.h"

SCREEN(LessonGameEnd, Screen, WIDGETS(scoreboard) EVENTS(OnClickNext))
SCREEN_PATH(LessonGameEnd, "UI/Prefabs/lessons/PrivateLessonIngameResultUI")

bool LessonGameEnd::OnBackKey() {
  OnClickNext();
  return true;
}

void LessonGameEnd::OnClickNext() {
  *LobbyController::startingPage = LobbyController::Page::GameMode;
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
  object->Destroy();
}
