// Sign in with Apple, which remembers its user in the settings store. A phone without that provider fails at once.
#pragma once

#include "engine/base/Action.h"
#include "engine/base/Text.h"

namespace Vastel::SignInWithAppleManager {

struct Answer {
  bool result = false;
  bool isCancel = false;
  Text identityToken, authCode;  // Absent for a remembered user who is still authorised.
  Text appleId, fullname, email;
};

bool IsSupported();
bool IsLoggedIn();
// A remembered user is only checked, unless forceRelogin.
void Login(Action<const Answer&> callback, bool forceRelogin);
void Logout();

}  // namespace Vastel::SignInWithAppleManager
