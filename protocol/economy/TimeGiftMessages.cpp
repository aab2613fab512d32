/*
 * Registers the two time gift requests; each names its answer in its base.
 */
#include "protocol/economy/TimeGiftMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(TimeGiftGetReq, TimeGiftRewardGetReq)

}  // namespace ZezGame
