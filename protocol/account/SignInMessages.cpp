/*
 * Registers the guest sign-in, six provider sign-ins and the code mail.
 */
#include "protocol/account/SignInMessages.h"

#include "protocol/core/Messages.h"

namespace ZezGame {

REGISTER_MESSAGES(AuthReq, AuthAppleReq, AuthGoogleReq, AuthFacebookReq, AuthSteamReq, AuthAppleIdReq, AuthVastelIdReq,
                  VastelIdEmailReq)

}  // namespace ZezGame
