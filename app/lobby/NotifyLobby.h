// Tells the lobby's screens of a change, if there is a lobby:  NotifyLobby(&LobbyController::mailUpdate);
#pragma once

#include "app/lobby/LobbyController.h"

template <class... Value>
void NotifyLobby(ActionNotify<Value...> LobbyController::*update, std::type_identity_t<Value>... value) {
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) ((*lobby).*update).Notify(value...);
}
