/*
 * Registers the background requests; one newly declared in the header must be added here.
 */
#include "protocol/account/SessionMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(AliveReq, UpdateAdidReq, ApnsRegisterReq, FcmRegisterReq, FcmUnregisterReq, KeyCountReq,
                  GraphicsOptionGetReq, GraphicsOptionSetReq)

}  // namespace ZezGame
