/*
 * Puts the seven club setting requests, with their answers, into the two message unions.
 */
#include "protocol/club/ClubSettingMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(ClubEditReq, ClubUpgradeMemberReq, ClubNoticeEditReq, ClubEditCountryReq, ClubNameChangeReq,
                  ClubGradeUpCheckReq, ClubAttendReq)

}  // namespace ZezGame
