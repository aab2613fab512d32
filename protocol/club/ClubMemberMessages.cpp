/*
 * Registers the requests about members, applicants, the board and alarms; each request type names
 * its own response.
 */
#include "protocol/club/ClubMemberMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(ClubMemberListGetReq, ClubMemberChangePositionReq, ClubMemberRemoveReq, ClubApplicantListGetReq,
                  ClubApplicantApprovalReq, ClubBoardGetReq, ClubBoardRegisterReq, ClubBoardRemoveReq,
                  ClubAlarmDataGetReq)

}  // namespace ZezGame
