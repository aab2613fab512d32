/*
 * Registers the requests for founding, finding, joining and leaving a club; each request type
 * names its own response.
 */
#include "protocol/club/ClubMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(ClubCreateReq, ClubListGetReq, ClubInfoGetReq, ClubRequestJoinReq, ClubJoinCancelReq,
                  ClubJoinCheckReq, ClubLeaveReq, ClubDismissReq)

}  // namespace ZezGame
