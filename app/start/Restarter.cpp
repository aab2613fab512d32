/*
 * Sets the restarter flag first, before any of the singletons is torn down.
 */
#include "app/start/Restarter.h"

#include "app/scenes/ControllerManager.h"

void Restarter::Restart() {
  *restarter = true;
  ComponentSingletonManager::DestroyAll(false);
  SingletonManager::DestroyAll();
  ControllerManager::Instance()->ChangeState(GameState::Title);
}
