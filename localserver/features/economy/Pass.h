// What the season pass means to other features.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

// Paid for in this season. Its benefits last as long as the season.
bool HasPremiumPass(Call& call);
// What it adds to the gold of a league win.
int32_t PassGoldOf(Call& call, int32_t winGold);

}  // namespace LocalServer
