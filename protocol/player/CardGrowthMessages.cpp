/*
 * Registers the eight card growth requests; their responses are named only through each request's
 * base.
 */
#include "protocol/player/CardGrowthMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(PlayerLevelUpReq, PlayerUpgradeReq, StarPromoteReq, StatResetReq, PlayerXpFillReq,
                  PlayerChoiceTicketUseReq, PitcherBallRecoverReq, PlayerNickChangeReq)

}  // namespace ZezGame
