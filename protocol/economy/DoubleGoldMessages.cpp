/*
 * Registers the two requests that follow a league match: check, then collect.
 */
#include "protocol/economy/DoubleGoldMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(DoubleGoldCheckReq, DoubleGoldGetReq)

}  // namespace ZezGame
