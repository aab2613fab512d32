/*
 * Registers both maintenance checks and both handshakes, older forms included.
 */
#include "protocol/account/HandshakeMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(MaintenanceCheckReq, MaintenanceCheckV2Req, Handshake2Req, HandshakeReq)

}  // namespace ZezGame
