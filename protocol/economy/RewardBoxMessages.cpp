/*
 * Registers every request of the reward boxes, the attendance row and the star box, BoxOpenReq
 * included although this client never sends it.
 */
#include "protocol/economy/RewardBoxMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(RewardBoxesInfoGetReq, RewardBoxUnlockReq, RewardBoxOpenReq, RewardBoxImmediateOpenReq,
                  RewardBoxQuickImmediateOpenReq, RewardBoxAdCompleteReq, AttendanceBoxesSlotOpenReq,
                  CrestmarkRewardBoxInfoReq, CrestmarkRewardBoxOpenReq, BoxOpenReq)

}  // namespace ZezGame
