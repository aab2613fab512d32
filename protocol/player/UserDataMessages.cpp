/*
 * Registers the account-load request, whose type also names its answer.
 */
#include "protocol/player/UserDataMessages.h"

#include "protocol/club/ClubRecords.h"
#include "protocol/core/Messages.h"
#include "protocol/economy/RewardRecords.h"

namespace ZezGame {

REGISTER_MESSAGES(UserDataLoadReq)

}  // namespace ZezGame
