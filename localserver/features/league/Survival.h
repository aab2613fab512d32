// The weekend's contest for the longest run of league wins.
#pragma once

#include "localserver/Feature.h"

namespace Zez {
struct SuperSurvivalInfo;
}

namespace LocalServer {

Ref<SuperSurvivalInfo> SurvivalOf(Call& call);

// A league match of the call's account. It counts if it has begun and ended in one contest, and not before a new run
// was bought. False if the contest has ended during the match.
[[nodiscard]] bool CountInSurvival(Call& call, DateTime begun, WinLoseType outcome);

}  // namespace LocalServer
