/*
 * Registers the requests that check in to the campaign and reset it.
 */
#include "protocol/economy/LongTermAttendanceMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(LongTermAttendanceCheckReq, LongTermAttendanceResetReq)

}  // namespace ZezGame
