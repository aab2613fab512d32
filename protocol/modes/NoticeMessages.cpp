/*
 * Registers the requests for event popups, the notice page and promotions.
 */
#include "protocol/modes/NoticeMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(EventPopupCheckReq, NoticeReq, EventListReq)

}  // namespace ZezGame
