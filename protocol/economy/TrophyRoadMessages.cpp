/*
 * Registers the requests that list, claim and buy trophy road steps.
 */
#include "protocol/economy/TrophyRoadMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(TrophyRewardInfosGetReq, TrophyRewardGetReq, TrophyRewardBuyReq)

}  // namespace ZezGame
