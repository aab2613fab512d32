// The account's store, and what it knows of the providers. Signing in begins in Login.cpp.
#include "net/account/Account.h"

#include "core/common/UserIds.h"
#include "engine/device/Device.h"
#include "engine/device/Store.h"
#include "engine/device/phone/Adverts.h"
#include "engine/device/phone/SignIn.h"
#include "net/account/ID.h"
#include "net/account/PendingLink.h"
#include "net/account/ProjectSettings.h"
#include "net/account/SignInWithAppleManager.h"
#include "net/account/StoredText.h"
#include "net/web/WebClient.h"

namespace Vastel::Account {

using Phone::Provider;
using Phone::SignIn;

namespace {

constexpr char TypeKey[] = "GameServiceAccountType";

PerApp<std::string> accountId;  // Empty until the first load.
PerApp<std::string> advertisingId;
PerApp<std::string> accountInfoStorePrefix;

// The id is stored three times, each under a key of another source, so that it survives the loss of one.
struct Copy {
  // The prefix is read at each call, so the constant copies below follow a change of account
  // store. With the prefix "second_", the first key is "second_AccountId0".
  std::string StoreKey() const { return *accountInfoStorePrefix + name; }
  bool Exists() const { return Store::Current().HasKey(StoreKey()); }

  std::optional<std::string> Read() const {
    return StoredText::Decrypt(Store::Current().GetText(StoreKey()), StoredText::CipherOf(keyText()));
  }

  // Without a key, what is there stays: the key may only be late.
  void Write(const std::string& id) const {
    std::optional<std::string> stored = StoredText::Encrypt(id, StoredText::CipherOf(keyText()));
    if (stored) Store::Current().SetText(StoreKey(), *stored);
  }

  const char* name;
  // A function instead of a text, so that the key is fetched at each use; the advertising id
  // arrives only after the start.
  std::string (*keyText)();
};

// This key comes from the settings, so the copy stays readable when the device's id or the
// advertising id changes.
constexpr Copy FixedCopy{"AccountId0", [] { return Settings::Get("accountStoreKey"); }};
constexpr Copy DeviceCopy{"AccountId1", [] { return Device::Current().Id(); }};
constexpr Copy AdvertisingCopy{"AccountId2", [] { return *advertisingId; }};

std::optional<std::string> RecoverAccountId() {
  // SaveAccountInfo attempts all three copies together, so this entry stands for an account having
  // been saved. Without it the advertising copy is not tried either.
  if (!DeviceCopy.Exists()) return std::nullopt;
  std::optional<std::string> id = DeviceCopy.Read();
  // The advertising copy gets its turn when the device copy is there but cannot be deciphered, as
  // after a change of the device's id.
  return id ? id : AdvertisingCopy.Read();
}

bool HasSession(Provider provider) { return SignIn::Current().Session(provider).has_value(); }

void EndSession(Provider provider) {
  if (HasSession(provider)) SignIn::Current().SignOut(provider);
}

}  // namespace

void Initialize(std::string oauthClientId) {
  Phone::Note("SignIn.Initialise", {std::move(oauthClientId)});
  auto load = [](std::string id) {
    *advertisingId = std::move(id);
    if (SignIn::Current().IsAvailable(Provider::Facebook)) Phone::Note("Facebook.ActivateApp");
    LoadAccountInfo();
  };
  // The account is loaded inside the answer and not right here, because the third copy cannot be
  // deciphered before the advertising id is known.
  GetAdvertisingId({Nobody, load});
}

void LoadAccountInfo() {
  *GameServiceAccountType = VastelAccountType::Guest;
  // Guest, set just above, stands unless the stored text names another type.
  FromText(Store::Current().GetText(TypeKey), *GameServiceAccountType);

  // The fixed copy comes first, then the two that RecoverAccountId tries. If none can be read, the
  // id becomes the one that asks for a new account.
  if (std::optional<std::string> id = FixedCopy.Read()) {
    *accountId = *id;
  } else if (std::optional<std::string> recovered = RecoverAccountId()) {
    *accountId = *recovered;
    // Writes the recovered id under all the keys that are at hand, so the next load can find it in
    // the fixed copy again.
    SaveAccountInfo();
  } else {
    *accountId = ProjectSettings::accountIdToCreate();
  }
}

void SaveAccountInfo() {
  // An empty id means that nothing has been loaded yet; saving it would overwrite good copies.
  if (accountId->empty()) return;
  Store::Current().SetText(TypeKey, ToText(*GameServiceAccountType));
  for (const Copy& copy : {FixedCopy, DeviceCopy, AdvertisingCopy}) copy.Write(*accountId);
  Store::Current().Save();
}

// An answer that lacks the id must not cost the player their account.
void SetAccountId(std::string id, VastelAccountType type) {
  *accountId = id.empty() ? GetAccountId() : std::move(id);
  *GameServiceAccountType = type;
  // The type must be set after the id: for an empty id, GetAccountId reloads the store and
  // overwrites GameServiceAccountType with the stored type.
  SaveAccountInfo();
}

std::string GetAccountId() {
  // Reads the store at every call, so an id held only in memory gives way to the stored one.
  LoadAccountInfo();
  return *accountId;
}

bool IsAccountCreationRequired() {
  // Loads only when nothing is in memory, unlike GetAccountId. The comparison below relies on
  // LoadAccountInfo putting in the id to create when no copy is readable.
  if (accountId->empty()) LoadAccountInfo();
  return *accountId == ProjectSettings::accountIdToCreate();
}

void SetAccountInfoStore(std::string prefix) {
  *accountInfoStorePrefix = std::move(prefix);
  // Links begun under the earlier account are dropped before the other one is loaded. The prefix
  // has to be changed before the load, as the store keys are built from it.
  for (const PendingLink& link : {FacebookLink, GoogleLink, VastelIdLink, AppleIdLink}) link.Reset();
  LoadAccountInfo();
}

bool IsLoggedInGameService() { return HasSession(Provider::Google); }
bool IsLoggedInFacebook() { return HasSession(Provider::Facebook); }
bool IsLoggedInAppleId() { return SignInWithAppleManager::IsLoggedIn(); }
bool IsLoggedInVastelId() { return ID::IsLoggedIn(); }

void LogoutGameService() { EndSession(Provider::Google); }
void LogoutFacebook() { EndSession(Provider::Facebook); }
void LogoutAppleId() { SignInWithAppleManager::Logout(); }
void LogoutVastelId() { ID::Logout(); }

void LogoutAllSocialAccountExcept(VastelAccountType kept) {
  // A kept type that is none of these three, such as Guest, signs out all three.
  if (kept != VastelAccountType::GooglePlayGameService) LogoutGameService();
  if (kept != VastelAccountType::Facebook) LogoutFacebook();
  if (kept != VastelAccountType::VastelID) LogoutVastelId();
}

void SetAppleIdLoginStarted() { AppleIdLink.Write(PendingLink::Started); }

bool IsSupportedAppleId() { return SignInWithAppleManager::IsSupported(); }

bool IsAvailable(VastelAccountType type) {
  switch (type) {
    case VastelAccountType::GooglePlayGameService: return SignIn::Current().IsAvailable(Provider::Google);
    case VastelAccountType::Facebook: return SignIn::Current().IsAvailable(Provider::Facebook);
    default: return true;
  }
}

bool IsFBPermissionGranted(std::string_view permission) {
  std::optional<Phone::Credential> session = SignIn::Current().Session(Provider::Facebook);
  // Without a Facebook session the answer is false, and the permissions are not touched.
  return session && std::ranges::count(session->permissions, permission) > 0;
}

bool IsFacebookOnlyUser() {
  Ref<WebClient> web = WebClient::GetInstance();
  // Without a web client the linked providers are unknown, and the answer is false.
  if (!web) return false;
  const Set<Zez::AccountType>& linked = web->client->LinkedAccountTypes;
  return linked.size() == 1 && linked.Contains(Zez::AccountType::Facebook);
}

void GetAdvertisingId(Action<std::string> callback) {
  auto tell = [callback = Pending(callback)](Phone::AdvertisingId answer) {
    // The condition groups as (empty or allowed). An empty id stays empty, "abc" with tracking
    // allowed stays "abc", and "abc" without it becomes "TrackingDisabled".
    callback(answer.id.empty() || answer.trackingAllowed ? answer.id : "TrackingDisabled");
  };
  Phone::Adverts::Current().FetchAdvertisingId({Nobody, tell});
}

void IsRegisteredTester(Action<bool, std::string> callback) {
  auto tell = [callback = Pending(callback)](Phone::AdvertisingId answer) {
    if (answer.id.empty()) {
      callback(false, "not supported");
    } else {
      // Here the id itself is passed on in both cases, with the permission beside it, where
      // GetAdvertisingId would put a word in its place.
      callback(answer.trackingAllowed, answer.id);
    }
  };
  Phone::Adverts::Current().FetchAdvertisingId({Nobody, tell});
}

bool IsSemiSuccess(AuthCode code) {
  // The block codes are taken as a range between two of them. HasName then rules out numbers
  // inside the range that no code uses.
  bool isBlock = code >= AuthCode::FAILED_Blocked && code <= AuthCode::FAILED_Blocked_InvalidPurchaseUnderMinor;
  return (isBlock && HasName(code)) || code == AuthCode::FAILED_Withdrawing;
}

// An account being withdrawn is still saved on the phone, while a blocked one is not, though
// IsSemiSuccess accepts both.
bool IsSaveAccountNeeded(AuthCode code) { return code == AuthCode::SUCCESS || code == AuthCode::FAILED_Withdrawing; }

std::string TypedName(Zez::AccountType type, std::string_view name) {
  using enum Zez::AccountType;
  static const std::map<Zez::AccountType, std::string> Words = {
      {AppleGameCenter, "GameCenter "},
      {GooglePlay, "GooglePlay "},
      {Facebook, "Facebook "},
      {Steam, "Steam "},
      {AppleId, "AppleID "},
      {VastelId, "VastelID "},
  };
  auto word = Words.find(type);
  // The words bring their own blank, so a type that is not listed gives the bare name: None with
  // "Kim" gives "Kim".
  return (word == Words.end() ? "" : word->second) + std::string(name);
}

std::string SuidToString(int64_t suid, int dash) { return Common::SuidToString(suid, dash); }
int64_t StringToSuid(std::string_view code) { return Common::StringToSuid(code); }

}  // namespace Vastel::Account
