/*
 * Raises the restart flag and destroys the singletons, components first, before requesting the
 * title state.
 */
#include "app/Restarter.h"

#include "app/ControllerManager.h"

void Restarter::Restart() {
  *restarter = true;
  ComponentSingletonManager::DestroyAll(false);
  SingletonManager::DestroyAll();
  ControllerManager::Instance()->ChangeState(GameState::Title);
}
