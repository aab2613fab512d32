/*
 * Registers the private lesson's requests: state, match start, match end, ticket purchase.
 */
#include "protocol/modes/LessonMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(LessonDataGetReq, LessonGameStartReq, LessonGameEndReq, LessonSpecialTicketBuyReq)

}  // namespace ZezGame
