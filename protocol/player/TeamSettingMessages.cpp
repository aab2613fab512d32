/*
 * Registers the requests for founding a team, key players and daily pick.
 */
#include "protocol/player/TeamSettingMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(TeamSettingReq, KeyPlayerListGetReq, KeyPlayerSelectReq, DailyPickSelectReq)

}  // namespace ZezGame
