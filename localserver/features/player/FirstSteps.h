// A new account, and how far it has come through the tutorial.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

// What the player is led to next.
ENUM(TutorialStage, int8_t, NoAccount, FirstMatch, KeyPlayer, League, Box, StarBox, End)

struct Tutorial {
  static constexpr char KeptAs[] = "Tutorial";

  TutorialStage Step{};
  bool HasSeenPowerSwing{};
  FIELDS(Step, HasSeenPowerSwing)
};

// Gives the account what content/LocalServer/ServerStart.xml says, unless it has had it.
void BeginOnce(Call& call);

}  // namespace LocalServer
