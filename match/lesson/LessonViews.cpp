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

void SimulationView::Start() {
  Cameras().CameraSet(VirCamType::Effect_Simulation);
  Hud().TootaHide();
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

void BatterView_Lesson::Next() {
  if (Game().m_data.m_nextHitter && !LessonRule::IsLessonBatterUp())
    return InGame().SetState(InGameController::State::SimulationView);
  BatterView_Single::Next();
  Runners().ResetRunner();
}

void PitcherView_Lesson::Next() { InGame().SetState(InGameController::State::SimulationView); }
