/*
 * Both buttons go through StartWith, each with its own account store.
 */
#include "services/scenes/SceneSelectServerController.h"

#include "engine/scene/Scenes.h"
#include "net/account/Account.h"

namespace {

void StartWith(std::string accountStore) {
  // Set before the load, so that the choice is in place when the next scene starts.
  Vastel::Account::SetAccountInfoStore(std::move(accountStore));
  Scenes::Current().Load("SceneStart");
}

}  // namespace

SCREEN(SceneSelectServerController, Screen, EVENTS(OnServer1ButtonClick, OnServer2ButtonClick))

void SceneSelectServerController::OnServer1ButtonClick() { StartWith(""); }
void SceneSelectServerController::OnServer2ButtonClick() { StartWith("Another1"); }
