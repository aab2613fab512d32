/*
 * Registers the two requests that ask for a battle server's address.
 */
#include "protocol/player/BattleConnectMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(BattleConnectReq, GameReconnectReq)

}  // namespace ZezGame
