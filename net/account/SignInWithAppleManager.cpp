/*
 * Signs in with Apple and keeps the user's id, name and e-mail in the settings store, where the id
 * alone tells whether somebody is logged in. Login checks a stored user without a dialog and falls
 * back to the dialog if that fails; with no stored user, or when forced, it opens the dialog at
 * once.
 */
#include "net/account/SignInWithAppleManager.h"

#include "engine/device/Store.h"
#include "engine/device/phone/SignIn.h"

namespace Vastel::SignInWithAppleManager {

using Phone::Provider;
using Phone::SignIn;
using Phone::SignInOutcome;
using Phone::SignInResult;

namespace {

constexpr char AppleUserIdKey[] = "AppleUserId";
constexpr char AppleUserNameKey[] = "AppleUserName";
constexpr char AppleUserEmailKey[] = "AppleUserEmail";
constexpr char NotGiven[] = "NA";

using Callback = Pending<const Answer&>;

// The provider tells name and e-mail only once, so what it leaves out does not replace what is stored.
std::string Remember(const char* key, const std::string& value) {
  // The answer then says "NA", even if the store still holds an earlier value.
  if (value.empty()) return NotGiven;
  Store::Current().SetText(key, value);
  return value;
}

void CallCallbackWithCredential(const Phone::Credential& credential, const Callback& callback) {
  Answer answer{.result = true,
                .identityToken = credential.token,
                .authCode = credential.authCode,
                .appleId = Remember(AppleUserIdKey, credential.userId),
                .fullname = Remember(AppleUserNameKey, credential.name),
                .email = Remember(AppleUserEmailKey, credential.email)};
  Store::Current().Save();
  callback(answer);
}

void SignInWithApple(Callback callback) {
  auto onAnswer = [callback](const SignInResult& result) {
    if (result.outcome == SignInOutcome::SignedIn) return CallCallbackWithCredential(result.credential, callback);
    // Any other failure leaves both flags false, which is how the caller tells it from a cancel.
    callback({.isCancel = result.outcome == SignInOutcome::Cancelled});
  };
  SignIn::Current().Ask(Provider::Apple, {"name", "email"}, {Nobody, onAnswer});
}

void CheckRememberedUser(Callback callback) {
  auto onAnswer = [callback](const SignInResult& result) {
    if (result.outcome != SignInOutcome::SignedIn) return SignInWithApple(callback);
    const Store& store = Store::Current();
    // Another user than the stored one replaces it and is answered with the whole credential.
    if (result.credential.userId != store.GetText(AppleUserIdKey)) {
      return CallCallbackWithCredential(result.credential, callback);
    }
    // Token and code stay empty for the same user, which makes AppleRoad ask about the phone's
    // account instead of climbing.
    callback({.result = true,
              .appleId = result.credential.userId,
              .fullname = store.GetText(AppleUserNameKey, NotGiven),
              .email = store.GetText(AppleUserEmailKey, NotGiven)});
  };
  SignIn::Current().Refresh(Provider::Apple, {Nobody, onAnswer});
}

}  // namespace

bool IsSupported() { return SignIn::Current().IsAvailable(Provider::Apple); }

bool IsLoggedIn() { return IsSupported() && Store::Current().HasKey(AppleUserIdKey); }

void Login(Action<const Answer&> callback, bool forceRelogin) {
  if (!IsSupported()) return callback({});
  if (IsLoggedIn() && !forceRelogin) return CheckRememberedUser(callback);
  SignInWithApple(callback);
}

void Logout() {
  // Name and e-mail have to go with the id, or a later user who gives none would be answered with
  // these.
  for (const char* key : {AppleUserIdKey, AppleUserNameKey, AppleUserEmailKey}) Store::Current().Delete(key);
  Store::Current().Save();
}

}  // namespace Vastel::SignInWithAppleManager
