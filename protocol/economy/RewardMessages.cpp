/*
 * Registers the requests for stadium and achievement rewards with the protocol core.
 */
#include "protocol/economy/RewardMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(StadiumRewardGetReq, AchievementInfoGetReq, AchievementRewardGetReq)

}  // namespace ZezGame
