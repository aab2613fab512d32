// The game's texts in a player's language, which need not be the one that the server has loaded.
#pragma once

#include "engine/base/Text.h"
#include "protocol/core/AccountEnums.h"

namespace LocalServer {

// English for a language that the game does not have.
Text TextIn(Zez::Language language, int id);

}  // namespace LocalServer
