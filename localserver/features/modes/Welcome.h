// The event that leads a new player to the first gifts.
#pragma once

#include "engine/base/Fields.h"

namespace LocalServer {

struct WelcomeEvent {
  static constexpr char KeptAs[] = "Welcome";

  bool IsRewarded{};
  FIELDS(IsRewarded)
};

}  // namespace LocalServer
