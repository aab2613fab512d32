/*
 * Registers both advert requests; each names its response type in its base.
 */
#include "protocol/economy/AdvertMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(AdCheckReq, AdRewardGetReq)

}  // namespace ZezGame
