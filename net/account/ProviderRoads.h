// How each provider's credential is obtained. Every road goes on in the LinkLadder, and ends in the Login's report.
#pragma once

#include "engine/base/Ref.h"

namespace Vastel::Account {

class Login;

void LoginAccountGooglePlayGameService(Ref<Login> login);
void LoginAccountFacebook(Ref<Login> login);
void LoginAccountAppleId(Ref<Login> login);
void LoginAccountVastelId(Ref<Login> login);

}  // namespace Vastel::Account
