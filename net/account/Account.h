// Not called by the game: SetAppleIdLoginStarted, IsSupportedAppleId, IsFacebookOnlyUser, IsRegisteredTester,
// SuidToString, StringToSuid.
// Which account this phone plays, and the one way to sign it in.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/List.h"
#include "engine/base/Time.h"
#include "engine/scene/App.h"
#include "net/web/WebCodes.h"
#include "protocol/core/AccountEnums.h"

namespace Vastel::Account {

ENUM(VastelAccountType, int32_t, Guest, GooglePlayGameService, AppleGameCenter, Facebook, Steam, AppleId, Ombrel,
     VastelID)
ENUM(DialogType, int32_t, Link, LinkOrNew, Select, MustLogout, Logout, CannotLogin, LoginFromIOSSetting,
     SelectSocialAccount, WarningRemovingFacebook, VastelIdEmailInput, VastelIdVerifyCodeInput, VastelIdEmailList,
     RestartApp)
ENUM(SelectButton, int32_t, YES, NO, GUEST, AppleId, AppleGameCenter, GooglePlayGames, Facebook, Steam, VastelID)

// Go by the code: after a dialog about two accounts, `result` only says that the server has answered.
using OnLoggedIn = Action<bool /*result*/, AuthCode, TimeSpan /*blockRemainTime*/, int64_t /*blockSuid*/>;
using OnSelect = Action<SelectButton, std::string /*input*/>;
// Shows a dialog, and calls OnSelect once.
using OpenSelectDialog = Action<DialogType, Zez::AccountType /*localAccountType*/, std::string /*localAccountName*/,
                                std::string /*authAccountName*/, List<uint8_t> /*accountInfo*/, OnSelect>;

// At the application's start: fetches the advertising id, then loads the account.
void Initialize(std::string oauthClientId);

// Signing in. It reports once, unless a request is given up. The permissions are Facebook's.
void LoginAccount(VastelAccountType type, OpenSelectDialog openDialog, OnLoggedIn callback,
                  std::vector<std::string> permissions = {}, bool checkPermission = false);
// Starts the account's withdrawal, and takes it back.
void DeleteAccount(Action<bool> callback);
void RestoreAccount(Action<bool> callback);

// The store. Without an account, the id is ProjectSettings::accountIdToCreate().
inline PerApp<VastelAccountType> GameServiceAccountType;  // The provider that the account is bound to on this phone.
inline PerApp<bool> isGuestAccount{true};                 // No provider is linked, as the last sign-in said.
void LoadAccountInfo();
void SaveAccountInfo();
void SetAccountId(std::string id, VastelAccountType type);
std::string GetAccountId();  // Loads first.
bool IsAccountCreationRequired();
inline bool IsGuestAccount() { return *isGuestAccount; }
// Changes to a second account on this phone, kept under that prefix.
void SetAccountInfoStore(std::string prefix);

// The providers.
bool IsLoggedInGameService();
bool IsLoggedInFacebook();
bool IsLoggedInAppleId();
bool IsLoggedInVastelId();
void LogoutGameService();
void LogoutFacebook();
void LogoutAppleId();
void LogoutVastelId();
void LogoutAllSocialAccountExcept(VastelAccountType kept);  // Leaves Apple alone.
void SetAppleIdLoginStarted();                              // Marks that in the store, until the sign-in ends.
bool IsSupportedAppleId();
// Whether this device can sign in that way.
bool IsAvailable(VastelAccountType type);
bool IsFBPermissionGranted(std::string_view permission);
bool IsFacebookOnlyUser();

// Empty where the phone has none; "TrackingDisabled" where the player has said no.
void GetAdvertisingId(Action<std::string> callback);
void IsRegisteredTester(Action<bool /*trackingAllowed*/, std::string /*advertisingId*/> callback);

// The account exists, but is blocked or being withdrawn.
bool IsSemiSuccess(AuthCode code);
bool IsSaveAccountNeeded(AuthCode code);
// "Facebook Kim"
std::string TypedName(Zez::AccountType type, std::string_view name);
// A user id as twelve characters, with a "-" after every `dash` of them. Both throw for what is no id.
std::string SuidToString(int64_t suid, int dash = 0);
int64_t StringToSuid(std::string_view code);

}  // namespace Vastel::Account
