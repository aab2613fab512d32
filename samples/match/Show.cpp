// How a match opens and ends, and the cameras that it does not use itself.
#include "core/CameraManager.h"
#include "core/ui/UIManager.h"
#include "engine/render/Camera.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/cameras/FieldViewCameraControl.h"
#include "match/cameras/GameCamera.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/fielding/Situation.h"
#include "match/hud/DefenceUI.h"
#include "match/show/CutSceneController.h"
#include "match/show/HomeAwayVS.h"
#include "match/show/RunnerStateCameraUI.h"
#include "match/show/TeamPreviewEnd.h"
#include "model/team/BattleTeamData.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"

namespace {

void EnterMatchOfClubs() {
  Stage::StartClient();
  Stage::EnterMatch({.first = true, .third = true, .prepare = [](BattleTeamData& mine, BattleTeamData& other) {
                       mine.clubName = "Night Owls";
                       mine.clubCountry = "NZ";
                       other.clubName = "Harbor Kings";
                       other.clubCountry = "JP";
                     }});
  Stage::RunUntil("the intro", [] { return InGame().m_state == InGameController::State::TeamPreview; });
  (*Samples::startedUp)();
}

void ShowIntro(Ref<HomeAwayVS> DefenceUI::*intro) {
  EnterMatchOfClubs();
  DefenceHud().homeawayVS->object->Hide();
  (DefenceHud().*intro)->Setting();
}

void ShowResult(int myRuns, int otherRuns) {
  EnterMatchOfClubs();
  Stage::RunToNextTurn();
  Onlooker::Attend()->excuses = true;
  Game().AddScore(myRuns);
  Game().AddRotation();
  Game().AddScore(otherRuns);
  Game().m_data.m_winHomeAway = Game().GetHomeAwayWinTeam();
  InGame().SetState(InGameController::State::GameResult);
}

}  // namespace

SAMPLE(MatchVersus) { ShowIntro(&DefenceUI::homeawayVS); }
SAMPLE(MatchVersusClub) { ShowIntro(&DefenceUI::homeawayVSClub); }
SAMPLE(MatchVersusStage) { ShowIntro(&DefenceUI::pomHomeawayVS); }

// And after it the two banners.
SAMPLE(MatchRunners) {
  EnterMatchOfClubs();
  DefenceHud().homeawayVS->object->Hide();
  DefenceHud().runnerStateCamera->QuickStart();
}

// Best seen at --after 1.
SAMPLE(PlayBall) { Stage::OpenLayout("UI/Prefabs/match/show/PlayBall"); }

SAMPLE(MatchCurtainClub) {
  EnterMatchOfClubs();
  DefenceHud().homeawayVS->object->Hide();
  Game().GameMode = GameMode::PVP;
  Game().PvPMode = E_PVPMODE::CLUB;
  DefenceHud().teampreviewEnd->Setting(HomeAway::Away);
  Game().GameMode = GameMode::Single;  // There is no battle server to go on with.
}

SAMPLE(GameResultUI) { ShowResult(7, 3); }
SAMPLE(MatchLost) { ShowResult(1, 2); }

SAMPLE(FieldViewCamera) {
  EnterMatchOfClubs();
  Stage::BatBall(110, 28, 30);
  Cameras().mainCamera->SetEnabled(false);
  const auto chase = SceneObject::Make("FieldViewCamera")->Add<FieldViewCameraControl>();
  chase->object->Get<Camera>()->layers = Cameras().Find(+VirCamType::Defence_HitCenter)->layers;
  chase->HitBallCameraSetting(BallInPlay().m_follow, true);
}

// The batter's view stays in the middle while the main camera has gone elsewhere.
SAMPLE(FadeCamera) {
  EnterMatchOfClubs();
  Stage::RunToNextTurn();
  const auto fade = SceneObject::Make("FadeCamera")->Add<GameFadeCamera>();
  fade->InitCamera();
  fade->PrtScr();
  Cameras().CameraSet(VirCamType::Effect_Simulation);
  const auto still = SceneObject::Make("Still", UIManager::Instance()->defaultTrans)->Add<Texture>();
  still->picture = fade->renderTexture;
  still->size = {640, 360};
}

// The play stops when the fly is caught.
SAMPLE(CutScene) {
  EnterMatchOfClubs();
  Stage::BatBall(90, 45, 28);
  Stage::RunUntil("the catch",
                  [] { return InGame().m_state == InGameController::State::DefenseView && Fielding::IsBallHeld(); });
  InGame().SetState(InGameController::State::None);
  UIManager::Instance()->defaultTrans->Hide();
  Make<CutSceneController>(Template::Named("Samples/CutSceneCatch"))->CutScenePlay({});
}
