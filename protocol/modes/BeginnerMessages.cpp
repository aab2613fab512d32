/*
 * Registers the requests for the opening missions, the power tutorial and the welcome event.
 */
#include "protocol/modes/BeginnerMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(OpeningMissionGetReq, OpeningMissionClearReq, OpeningMissionRewardReq, PowerTutorialViewReq,
                  WelcomeClearGetReq)

}  // namespace ZezGame
