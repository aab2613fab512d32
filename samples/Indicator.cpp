/*
 * Turns the request indicator on over a bare stage, after writing the lobby into both of the
 * controller's states by hand, without calling ChangeState.
 */
#include "app/requests/Indicator.h"

#include "app/scenes/ControllerManager.h"
#include "engine/scene/Sample.h"
#include "samples/Stage.h"

SAMPLE(Indicator) {
  Stage::Start();
  ControllerManager::Instance()->currentState = ControllerManager::Instance()->reserveState = GameState::Lobby;
  Indicator::Set(true);
}
