#include "app/lobby/EnterTutorial.h"

#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/title/TitleController.h"
#include "core/ui/UIManager.h"

namespace {

constexpr int8_t StepAfterFirstMatch = 2;

// On the title a failure leads to a new sign-in, as that of any request there does. From the lobby it goes on also
// after a refusal, for the next start asks again; but not while the client is on its way to the title.
void OpenLobbyAnew() {
  const Ref<TitleController> title = TitleController::Instance();
  if (title && UIManager::Instance()->GetPopupCount() > 0) return void(title->Start(title->Co_RetryAfterBox()));
  if (Quintaro2WebClient::IsRequestAble()) ControllerManager::Instance()->ChangeState(GameState::Lobby, true);
}

}  // namespace

void EnterTutorial() { Global::Instance()->RequestTutorialStepChange(StepAfterFirstMatch, {Nobody, OpenLobbyAnew}); }
