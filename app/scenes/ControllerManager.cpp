#include "app/scenes/ControllerManager.h"

#include "app/global/PhoneDialogs.h"
#include "app/scenes/ControllerBase.h"
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/ui/UIManager.h"
#include "engine/device/Store.h"

namespace {

bool NeedsLoadingScreen(GameState from, GameState to) {
  return from == GameState::Title ? to == GameState::InGame : to != GameState::Title;
}

}  // namespace

void ControllerManager::ChangeState(GameState state, bool force) {
  if (!force && state == currentState) return;
  if (Scenes::Current().IsEnding() || LoadingManager::Instance()->IsLoading()) return;
  if (reserveState == GameState::Title && !IsSceneLoad()) return;

  reserveState = state;
  prevState = currentState;
  if (Ref<SceneObject> dialogs = PhoneDialogs::Current().canvas) dialogs->DestroyChildren();
  ScreenFadeManager::Instance()->SetFadeOutAndIn({this, &ControllerManager::OnFadeOutCallback}, {});
  UIManager::Instance()->StayDarkWhile([] { return !ScreenFadeManager::Instance()->IsFadeEnd(); });
}

void ControllerManager::ReturnToTitle() {
  if (App::Current().IsClosing()) return;
  // Forced if the title still stands because the scene after it never came.
  LoadingManager::Instance()->AfterLoading({this, [this] { ChangeState(GameState::Title, !IsSceneLoad()); }});
}

void ControllerManager::ReLoadScene() {
  ScreenFadeManager::Instance()->SetFadeOutAndIn({this, &ControllerManager::OnFadeOutCallback_ReLoad}, {});
}

void ControllerManager::OnFadeOutCallback() {
  Store::Current().Save();  // Behind the black screen, where nobody sees how long it takes.
  Ref<LoadingManager> loading = LoadingManager::Instance();
  if (NeedsLoadingScreen(prevState, reserveState)) {
    loading->LoadingStart();
  } else {
    loading->LoadingSkip();
  }
  Scenes::Current().Load(ToText(reserveState));
}

void ControllerManager::OnFadeOutCallback_ReLoad() { ScreenFadeManager::Instance()->Start(ReLoadSequence()); }

Sequence ControllerManager::ReLoadSequence() {
  // The empty scene has no controller to end this one, which would play on without its scene.
  if (const Ref<ControllerBase> leaving = controller) Guard([&] { leaving->ControlEnd(); });
  Scenes::Current().Load("Empty");
  co_await RealSeconds(1);
  OnFadeOutCallback();
  Clock::Current().timeScale = 1;
}
