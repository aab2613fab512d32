/*
 * Registers both requests for terms and the one that confirms them.
 */
#include "protocol/account/TermsMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(TermsListAllReq, TermsListReq, TermsConfirmReq)

}  // namespace ZezGame
