#include "match/show/RunnerStateCameraUI.h"

#include "core/ui/UIManager.h"
#include "engine/render/Camera.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/running/Runner.h"
#include "match/show/RunnerStateCamera.h"
#include "match/show/TeamPreviewEnd.h"
#include "model/cards/UserBatterData.h"
#include "model/team/BattleTeamData.h"

namespace {

void ShowBase(RunnerStateCamera& card, int battingOrder, std::string_view camera) {
  const Ref<UserBatterData> runner = battingOrder < 0 ? nullptr : Game().GetAttackTeam()->GetHitterData(battingOrder);
  card.Setting(runner, battingOrder + 1, InGame().runnerCamera->Find(camera)->Get<Camera>()->target);
}

void FilmTheBases(bool on) {
  InGame().runnerCamera->SetActive(on);
  Cameras().mainCamera->SetEnabled(!on);
}

}  // namespace

SCREEN(RunnerStateCameraUI, Screen,
  WIDGETS(runner1B, runner2B, runner3B, line1, line2, home, away, tooltip, me, root, ani)
  EVENTS(FadeInStart))

void RunnerStateCameraUI::OnCreate() {
  const float rate = *UIManager::CUSTOM_RATE;
  if (rate <= 1) return;
  for (const Ref<SceneObject>& part : {runner1B->object, runner2B->object, runner3B->object, line1, line2})
    part->scale = Vec3::One / rate;
}

void RunnerStateCameraUI::FadeOut(HomeAway aboutToBat, Action<> fadeInStart) {
  hw = aboutToBat;
  OnFadeInStart = fadeInStart;
  ani->object->Show();
  root->Hide();
  object->Show();
}

void RunnerStateCameraUI::FadeInStart() {
  Setting();
  OnFadeInStart();
  EnterView();
}

void RunnerStateCameraUI::QuickStart() {
  ani->object->Hide();
  Setting();
  EnterView();
}

void RunnerStateCameraUI::Setting() {
  const GameManager& game = Game();
  object->Show();
  root->Show();
  Start(Co_HandOver());
  FilmTheBases(true);

  ShowBase(*runner1B, game.Runner1, "First");
  ShowBase(*runner2B, game.Runner2, "Second");
  ShowBase(*runner3B, game.Runner3, "Third");
  me->SetActive(hw == game.m_data.m_myHomeAway);
  home->SetActive(hw == HomeAway::Home);
  away->SetActive(hw == HomeAway::Away);
  tooltip->SetActive(game.GameMode != GameMode::STMode && game.GameMode != GameMode::Pom);
}

void RunnerStateCameraUI::EnterView() {
  using enum InGameController::State;
  InGame().SetState(Game().GameMode == GameMode::Lesson ? SimulationView : RunnerView);
}

Sequence RunnerStateCameraUI::Co_HandOver() {
  constexpr float ShownSeconds = 2.5f, UntilCovered = 0.5f;
  co_await Seconds(ShownSeconds);
  DefenceHud().teampreviewEnd->Setting(hw);
  co_await Seconds(UntilCovered);
  object->Hide();
  FilmTheBases(false);
  Runners().PoseForFirstPitch();
}
