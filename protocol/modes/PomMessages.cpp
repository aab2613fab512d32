/*
 * Registers the Pom requests and the two concrete kinds of PomStage.
 */
#include "protocol/modes/PomMessages.h"

#include "engine/base/Type.h"
#include "protocol/core/Messages.h"

namespace ZezGame {

// These numbers identify the kinds of PomStage, so each must stay distinct. PomGameClearReq and
// PomChapter name the concrete classes and do without them.
static const UnionCase<PomStage, PomNormalStage> NormalStageCase(1);
static const UnionCase<PomStage, PomLastStage> LastStageCase(2);

REGISTER_MESSAGES(PomInfoGetReq, PomTicketInfoGetReq, PomStagePlayerGetReq, PomGameStartReq, PomGameClearReq,
                  PomStarRewardGetReq)

}  // namespace ZezGame
