/*
 * Registers the account requests; each already names its answer type.
 */
#include "protocol/account/AccountMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(CouponReq, AccessRewardReq, AgeCheckConfirmMailReq, AgeCheckCompleteReq, WithdrawReq)

}  // namespace ZezGame
