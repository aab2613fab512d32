// Not called by the game: IsActiveVPN.
// What the native module knows of the phone's connection. A failure of the module reaches the caller.
#pragma once

#include <string>

namespace NetworkInfo {

bool IsActiveVPN();
std::string GetNetworkOperatorName();

}  // namespace NetworkInfo
