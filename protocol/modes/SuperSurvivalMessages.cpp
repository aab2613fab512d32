/*
 * Registers the survival event's four requests: state, paid retry, ranking and end check.
 */
#include "protocol/modes/SuperSurvivalMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(SuperSurvivalInfoGetReq, SuperSurvivalRetryReq, SuperSurvivalRankGetReq, SuperSurvivalEndCheckReq)

}  // namespace ZezGame
