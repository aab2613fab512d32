/*
 * Registers the three situation training requests; each names its response in its base.
 */
#include "protocol/modes/SituationTrainingMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(SituationTrainingInfoGetReq, SituationTrainingStartReq, SituationTrainingEndReq)

}  // namespace ZezGame
