#include "match/states/FieldViews.h"

#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/character/CharacterManager.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "match/show/HomeAwayVS.h"
#include "match/skills/InGameSkillManager.h"

void TeamPreview::Start() {
  Cameras().CameraSet(VirCamType::Effect_TeamPreview_Right);
  const DefenceUI& screen = DefenceHud();
  if (Game().GameMode == GameMode::Pom) return screen.pomHomeawayVS->Setting();
  (Game().IsClubMatch() ? screen.homeawayVSClub : screen.homeawayVS)->Setting();
}

void RunnerView::Start() {
  Defence().RunnerSetting();
  Cameras().CameraSet(VirCamType::Hitter_Stand);
  Defence().Start(SetPos());
  DefenceHud().SetPauseEnable(false);
  Hud().SituationShow(false);
  Hud().POMMissionShow(false);
}

Sequence RunnerView::SetPos() {
  co_await NextFrame();
  Runners().PoseForRunnerView();
  Fielders().SetAllFielderPos();
}

void RunnerView::End() {
  if (Game().GameMode == GameMode::STMode || Game().GameMode == GameMode::Pom) DefenceHud().SetPauseEnable(true);
}

void DefenseView::Start() {
  InGame().TootaHide();
  Hud().TootaHide();
  Hud().SituationShow(true);
  if (!Game().m_data.IsHalfOver()) {
    if (Defence().m_status != DefenceManager::Status::BaseOnBalls) {
      InGameSkillManager::CheckSkill(ApplyTimingType::AT_DefenceRunningTurn, true);
      Defence().Start(SkillDisplay());
    }
    Fielders().SetSpeeds();
  }
  for (const STRunner& runner : Runners().All()) runner.model->Get<CharacterManager>()->SetAnimatorLayer("Runner");
}

// A frame later the fielders have made their plans.
Sequence DefenseView::SkillDisplay() {
  co_await NextFrame();
  const DefenceManager::Status status = Defence().m_status;
  const bool isPlayable =
      status == DefenceManager::Status::Hitting && (Fielders().IsFlyOut() || !TheFlight().m_bFoulAngle);
  if (isPlayable || status == DefenceManager::Status::Steal)
    InGameSkillManager::SkillDisplay(AppearTimingType::Appear_DefenceTurn_Start);
  if (Defence().m_bBunt) InGameSkillManager::SkillDisplay(AppearTimingType::Appear_DefenceTurn_Bunt);
}
