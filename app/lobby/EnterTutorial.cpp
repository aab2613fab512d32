#include "app/lobby/EnterTutorial.h"

#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"

namespace {

constexpr int8_t StepAfterFirstMatch = 2;

// Also after a refusal, for the next start asks again; but not while the client is on its way to the title.
void OpenLobbyAnew() {
  if (Quintaro2WebClient::IsRequestAble()) ControllerManager::Instance()->ChangeState(GameState::Lobby, true);
}

}  // namespace

void EnterTutorial() { Global::Instance()->RequestTutorialStepChange(StepAfterFirstMatch, {Nobody, OpenLobbyAnew}); }
