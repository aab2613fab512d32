#include "net/Indicator.h"

#include "app/ControllerManager.h"
#include "engine/scene/Sample.h"
#include "samples/Stage.h"

SAMPLE(Indicator) {
  Stage::Start();
  ControllerManager::Instance()->currentState = ControllerManager::Instance()->reserveState = GameState::Lobby;
  Indicator::Set(true);
}
