/*
 * Registers the five club cooperation requests and their answers; a request left off the list gets
 * no case in either union.
 */
#include "protocol/club/CooperationMessages.h"

#include "protocol/club/ConfrontationRecords.h"
#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(ClubCooperationInfoReq, ClubCooperationRankReq, ClubCooperationRecordReq, ClubCooperationEnterReq,
                  ClubCooperationEndResultReq)

}  // namespace ZezGame
