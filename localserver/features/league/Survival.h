// The weekend's contest for the longest run of league wins. For an account it begins after its first one.
#pragma once

#include "engine/base/List.h"
#include "localserver/Feature.h"

namespace Zez {
struct SuperSurvivalInfo;
}

namespace LocalServer {

Ref<SuperSurvivalInfo> SurvivalOf(Call& call);

ENUM(SurvivalGame, int32_t,
     Apart,     // Outside a contest, before the first win, or after a loss.
     OfTheRun,  // Of one that was unbroken before it.
     TooLate)   // The contest has ended during the match.

// A league match of the call's account. It counts if it has begun and ended in one contest, and not before a new run
// was bought.
SurvivalGame CountInSurvival(Call& call, DateTime begun, WinLoseType outcome);
// What a win of the run brings in place of the plain boxes, by tier.
const List<int32_t>& BoxesOfSurvival();

}  // namespace LocalServer
