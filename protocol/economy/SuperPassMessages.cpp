/*
 * Registers the season pass requests, including the purchase that activates the special track.
 */
#include "protocol/economy/SuperPassMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(SuperPassInfoGetReq, SuperPassStateGetReq, SuperPassTierBuyReq, SuperPassRewardGetReq,
                  ShopSuperPassGoodsBuyReq)

}  // namespace ZezGame
