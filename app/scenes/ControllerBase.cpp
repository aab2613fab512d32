/*
 * Hands the game from one scene's controller to the next: the one that wakes ends its predecessor,
 * registers itself and marks the change of scene as done.
 */
#include "app/scenes/ControllerBase.h"

#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "app/start/AppStarter.h"
#include "core/ui/UIManager.h"

KNOWN_TO_LAYOUTS(ControllerBase)

void ControllerBase::OnCreate() {
  AppStarter::AppStart();
  Ref<ControllerManager> manager = ControllerManager::Instance();
  // A fault in the old scene's end must not leave the new one without a controller.
  if (Ref<ControllerBase> before = manager->controller) Guard([&] { before->ControlEnd(); });

  object->KeepAcrossScenes();
  manager->controller = Self(this);
  // Makes IsSceneLoad() true, which a running loading checks one frame after its start.
  manager->currentState = manager->reserveState;
  HearBackKey(BackKeyLevel::Page);

  Ref<LoadingManager> loading = LoadingManager::Instance();
  if (loading->loadingState == LoadingState::LoadingEnd) loading->LoadingStart();
}

void ControllerBase::ControlEnd() {
  if (UIManager::IsValidInstance()) UIManager::Instance()->Clear();
  // Empties the entry whoever holds it, so OnCreate calls this before registering the new
  // controller.
  ControllerManager::Instance()->controller = {};
  object->Destroy();
}

void ControllerBase::Quit() { App::Current().Quit(); }

bool ControllerBase::OnBackKey() {
  GoBack();
  return true;
}
