#include "protocol/economy/RewardMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(TrophyRewardInfosGetReq, TrophyRewardGetReq, TrophyRewardBuyReq, DoubleGoldCheckReq, DoubleGoldGetReq,
                  AdCheckReq, AdRewardGetReq, StadiumRewardGetReq, AchievementInfoGetReq, AchievementRewardGetReq,
                  LongTermAttendanceCheckReq, LongTermAttendanceResetReq)

}  // namespace ZezGame
