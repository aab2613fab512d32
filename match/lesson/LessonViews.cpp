/*
 * Gives a lesson its own course of views, in which pitching and the turns of batters other than
 * the lesson's give way to the simulation boards. The batter and pitcher views ask for the boards
 * by a change of the controller's state. SimulationView clears the HUD, the players and the
 * referee away before it plays the boards and their music, and its End hides the boards and
 * returns to the match's music.
 */
#include "match/lesson/LessonViews.h"

#include "app/global/GameMusic.h"
#include "core/AudioManager.h"
#include "match/Match.h"
#include "match/actors/Referee.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/lesson/SimulationUI.h"
#include "match/modes/LessonRule.h"
#include "match/running/Runner.h"

namespace {

// Without a next hitter the turn is nobody else's, and the batter view runs as usual.
bool IsOthersTurn() { return Game().m_data.m_nextHitter && !LessonRule::IsLessonBatterUp(); }
void ShowBoards() { InGame().SetState(InGameController::State::SimulationView); }

}  // namespace

void SimulationView::Start() {
  Cameras().CameraSet(VirCamType::Effect_Simulation);
  Hud().TootaHide();
  Hud().JudgmentHide();
  InGame().TootaHide();
  InGame().HidePlayers();
  InGame().m_referee->Show(false);

  const Ref<SimulationUI>& boards = DefenceHud().simulationUI;
  boards->object->Reshow();
  boards->Play();
  AudioManager::Instance()->PlayBGM("Sound/BGM/KX_BGM_11");
}

void SimulationView::End() {
  DefenceHud().simulationUI->object->Hide();
  GameMusic::PlayInGameBgm();
}

// The scene of a turn that is not played would flash up before the boards.
void BatterView_Lesson::Start() {
  if (IsOthersTurn()) return ShowBoards();
  BatterView_Single::Start();
}

void BatterView_Lesson::Next() {
  // The turn is tested afresh, so a change of hitter since Start counts.
  if (IsOthersTurn()) return ShowBoards();
  BatterView_Single::Next();
  // Reached only in a turn that is played, and after the base view has taken its own step.
  Runners().ResetRunner();
}

void PitcherView_Lesson::Start() { ShowBoards(); }
