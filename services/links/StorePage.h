// Not called by the game.
// An application's page in the store.
#pragma once

#include <string>

#include "engine/device/phone/System.h"

namespace Vastel::StorePage {

inline void OpenAppInStore(const std::string& appID) {
  Phone::System::Current().OpenStorePage("market://details?id=" + appID);
}

}  // namespace Vastel::StorePage
