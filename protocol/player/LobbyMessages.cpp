/*
 * Registers the daily check-in and the lobby's opening request. The header only forward-declares
 * most of the answers that LobbyEnterRes refers to, so the includes here bring in their
 * definitions ahead of the registration.
 */
#include "protocol/player/LobbyMessages.h"

#include "protocol/club/ClubMemberMessages.h"
#include "protocol/core/Messages.h"
#include "protocol/economy/CostumeMessages.h"
#include "protocol/economy/HonorShopMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardBoxRecords.h"
#include "protocol/economy/RewardMessages.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/SuperPassMessages.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/NoticeMessages.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"

namespace ZezGame {

REGISTER_MESSAGES(AttendanceCheckReq, LobbyEnterReq)

}  // namespace ZezGame
