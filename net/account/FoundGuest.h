// The guest who has played here, for a phone that has lost the id of their account.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/App.h"

namespace Vastel::Account {

struct FoundGuest {
  std::string nickname;
  std::function<std::string()> makeId;  // Gives a new id that signs this phone in to the account.
};

// Set by a server that runs inside this very game, whose accounts are all the phone owner's. One that others reach
// never gives an account away, so it has nothing like it on the wire.
inline PerApp<std::function<std::optional<FoundGuest>()>> findGuest;

}  // namespace Vastel::Account
