// Not called by the game: CheckStatusV2.
// Asks the gate whether the service is live, and where. It shows nothing itself.
#pragma once

#include <string>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"

namespace Vastel::ServiceMaintenance {

// For the open notice: the gate is being asked again, or has answered that the service is still closed.
ENUM(Action, int32_t, DisableInput, EnableInput)

// Asks again; does nothing once the service has been found live.
using OnRetry = ::Action<>;
// An error box may be asked for again and again. The notice is asked for once, and then kept current through OnAction.
using ShowDialog = ::Action<bool /*isError*/, std::string /*contents*/, std::string /*time*/, OnRetry>;
using OnAction = ::Action<Action, std::string /*contents*/, std::string /*time*/>;
using OnLive = ::Action<std::string /*serverUrl*/, std::string /*patchUrl*/>;
using OnLiveV2 = ::Action<std::string /*commonUrl*/, std::string /*gameUrl*/, std::string /*patchUrl*/>;

// A new check ends the one before. `callback` runs at most once.
void CheckStatus(std::string url, std::string serverName, ShowDialog showDialog, OnAction onAction, OnLive callback);
void CheckStatusV2(std::string url, std::string serverName, ShowDialog showDialog, OnAction onAction,
                   OnLiveV2 callback);

}  // namespace Vastel::ServiceMaintenance
